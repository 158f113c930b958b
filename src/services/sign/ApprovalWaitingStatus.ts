import { int, optional, record } from '../../models/record'

/** How far the bank has got with signatures that it gives in the background. */
export class ApprovalWaitingStatus extends record('ApprovalWaitingStatus', {
  countSuccess: int(),
  countFalse: int(),
  countTotal: int(),
  /** 0 while they go on, 1 when they are done, 2 when they have failed; null without any. */
  status: optional(int()),
}) {}
