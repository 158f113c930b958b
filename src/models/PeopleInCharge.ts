import { child, int, json, list, record, required, text } from './record'

/** Requests the people who are in charge of a text. The `type` and the `ids` come from a `Pic`. */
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
