import { child, int, list, record, text } from '../../models/record'

export class PendingTextDay extends record('PendingTextDay', {
  date: text(),
  textCount: int(),
  processedCount: int(),
}) {}

/** How many documents came and were dealt with, day by day. */
export class PendingTextStats extends record('PendingTextStats', {
  totalUnprocessed: int(),
  details: list(child(PendingTextDay)),
}) {}
