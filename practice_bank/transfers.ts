import type { Bank } from './Bank'
import type { PracticeDocument } from './data/documents'
import { type DocumentTransfers, inventTransfers } from './data/documentTransfers'

/** The people, units and groups that have received the document. New transfers are added to these lists. */
export function transfersOf(bank: Bank, document: PracticeDocument): DocumentTransfers {
  const all = bank.keep('transfers', () => new Map<PracticeDocument, DocumentTransfers>())
  const transfers = all.get(document) ?? inventTransfers(document)
  all.set(document, transfers)
  return transfers
}

/**
 * Transfers take the bank some time. This map contains, by the document's id, how many more times the bank answers that
 * the document is still being transferred.
 */
export const runningTransfersOf = (bank: Bank) =>
  bank.keep('running transfers', () => new Map<number, number>([[5016, 2]]))
