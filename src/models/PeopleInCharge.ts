import { child, int, json, list, record, required, text } from './record'

/** Requests the people of a `Pic`, which only contains their ids. */
export class PicListRequest extends record('PicListRequest', { type: int(), ids: list(json<number>()) }) {}

export class PersonInCharge extends record('PersonInCharge', {
  userId: int(),
  fullName: text(),
  position: text(),
  email: text(),
  phone: text(),
}) {}

export class PeopleInCharge extends record('PeopleInCharge', {
  title: required(text()),
  peopleInCharge: required(list(child(PersonInCharge))),
}) {}
