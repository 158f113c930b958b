import { int, optional, record, text } from '../../models/record'

/** How many documents stand where on their way to a signature. Each role is told its own part. */
export class TextCounters extends record('TextCounters', {
  signWaitingApproval: optional(int()),
  signApproved: optional(int()),
  signReject: optional(int()),
  waitingApproval: optional(int()),
  approved: optional(int()),
  approvedReject: optional(int()),
  waitingAddText: optional(int()),
  addedText: optional(int()),
  // The services spell these three so.
  waitingFomalityControl: optional(int()),
  fomalitedControl: optional(int()),
  fomalityControlReject: optional(int()),
  signingProgress: optional(int()),
  waitingPromulgate: optional(int()),
  promulgated: optional(int()),
  roleName: optional(text()),
  textReject: optional(int()),
  textUnsigned: optional(int()),
  textSigned: optional(int()),
}) {}

export type TextCounterName = {
  [Name in keyof TextCounters]: TextCounters[Name] extends number | null ? Name : never
}[keyof TextCounters]
