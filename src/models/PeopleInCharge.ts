import { child, int, json, list, record, required, text } from './record'

/** Asks for the people behind a `Pic`. */
export class PicListRequest extends record('PicListRequest', { type: int(), ids: list(json<number>()) }) {}

export class PersonInCharge extends record('PersonInCharge', {
  userId: int(),
  fullName: text(),
  position: text(),
  email: text(),
  phone: text(),
}) {}

/** The people in charge under one title. */
export class PeopleInCharge extends record('PeopleInCharge', {
  title: required(text()),
  peopleInCharge: required(list(child(PersonInCharge))),
}) {}
