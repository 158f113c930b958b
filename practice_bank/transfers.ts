import type { Bank } from './Bank'
import type { PracticeDocument } from './data/documents'
import { type DocumentTransfers, inventTransfers } from './data/documentTransfers'

/** Where a document went. A new transfer is put into these lists. */
export function transfersOf(bank: Bank, document: PracticeDocument): DocumentTransfers {
  const all = bank.keep('transfers', () => new Map<PracticeDocument, DocumentTransfers>())
  const transfers = all.get(document) ?? inventTransfers(document)
  all.set(document, transfers)
  return transfers
}

/** Handing a document out takes the bank some time: so often it still answers that it isn't done. */
export const runningTransfersOf = (bank: Bank) =>
  bank.keep('running transfers', () => new Map<number, number>([[5016, 2]]))
