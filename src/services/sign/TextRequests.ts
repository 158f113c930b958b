import { child, int, list, omitted, optional, record, text } from '../../models/record'
import { UserInfo } from '../../models/UserInfo'

/** Somebody wants further papers for a text. */
export class AdditionalRequestEntry extends record('AdditionalRequestEntry', {
  textId: optional(int()),
  /** Until when, and when they came. */
  completedDate: optional(text()),
  realDateCompleted: optional(text()),
  reason: optional(text()),
  userRequest: omitted(child(UserInfo)),
  /** Who asked. */
  employeeId: optional(int()),
  /** 1 while it is open. */
  status: optional(int()),
  statusName: optional(text()),
  createdDate: optional(text()),
}) {}

/** The ways in which a text may be signed. */
export class RequestCaType extends record('RequestCaType', {
  textId: optional(int()),
  requestCaTypes: list(int()),
}) {}
