import { int, optional, record, text } from '../../models/record'

/** How many documents are at each step on their way to a signature. Each role only gets its own numbers. */
export class TextCounters extends record('TextCounters', {
  signWaitingApproval: optional(int()),
  signApproved: optional(int()),
  signReject: optional(int()),
  waitingApproval: optional(int()),
  approved: optional(int()),
  approvedReject: optional(int()),
  waitingAddText: optional(int()),
  addedText: optional(int()),
  // This is how the services spell these three keys.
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
