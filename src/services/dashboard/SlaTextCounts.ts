import { childOrEmpty, flag, int, map, record } from '../../models/record'

/** Numbers of documents in a year. The keys of the maps are the months, from "1" to "12". */
export class SlaTextDetail extends record('SlaTextDetail', {
  processedCount: int(),
  nonProcessedCount: int(),
  waitingAddTextCount: int(),
  detailProcessed: map(int()),
  detailNonProcessed: map(int()),
  detailPendingAddBrief: map(int()),
}) {}

/** The numbers of documents that the assistant and the leader have handled in a year. */
export class SlaTextCounts extends record('SlaTextCounts', {
  /** Whether the person may see these numbers. */
  isShown: flag(),
  isCEO: flag(),
  assistantDetail: childOrEmpty(SlaTextDetail),
  leaderDetail: childOrEmpty(SlaTextDetail),
}) {}
