import { child, int, list, omitted, optional, record, text } from '../../models/record'
import { UserInfo } from '../../models/UserInfo'

/** A request for further papers for a text. */
export class AdditionalRequestEntry extends record('AdditionalRequestEntry', {
  textId: optional(int()),
  /** The deadline for the papers, and when they came. */
  completedDate: optional(text()),
  realDateCompleted: optional(text()),
  reason: optional(text()),
  userRequest: omitted(child(UserInfo)),
  /** The person who asked for the papers. */
  employeeId: optional(int()),
  /** 1 while the request is open. */
  status: optional(int()),
  statusName: optional(text()),
  createdDate: optional(text()),
}) {}

/** The ways in which a text may be signed. */
export class RequestCaType extends record('RequestCaType', {
  textId: optional(int()),
  requestCaTypes: list(int()),
}) {}
