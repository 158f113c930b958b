import { childOrEmpty, flag, int, map, record } from '../../models/record'

/** Documents, in total and by the number of the month. */
export class SlaTextDetail extends record('SlaTextDetail', {
  processedCount: int(),
  nonProcessedCount: int(),
  waitingAddTextCount: int(),
  detailProcessed: map(int()),
  detailNonProcessed: map(int()),
  detailPendingAddBrief: map(int()),
}) {}

/** What the assistant and the leader have dealt with in a year. */
export class SlaTextCounts extends record('SlaTextCounts', {
  /** Whether the person may see the figures of the management at all. */
  isShown: flag(),
  isCEO: flag(),
  assistantDetail: childOrEmpty(SlaTextDetail),
  leaderDetail: childOrEmpty(SlaTextDetail),
}) {}
