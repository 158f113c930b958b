import { int, optional, record } from '../../models/record'

/** The progress of signatures that the bank makes in the background. */
export class ApprovalWaitingStatus extends record('ApprovalWaitingStatus', {
  countSuccess: int(),
  countFalse: int(),
  countTotal: int(),
  /** 0 while signatures are running, 1 if they are done, 2 if they have failed. Null if there are none. */
  status: optional(int()),
}) {}
