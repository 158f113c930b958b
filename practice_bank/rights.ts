import type { Bank } from './Bank'
import { Refusal } from './Call'
import type { PracticeDocument } from './data/documents'
import type { Person } from './data/Person'
import type { PracticeText } from './data/PracticeText'
import { documentsOf, mailboxOf } from './mailboxes'
import { reportsFor } from './reports'
import { textsOf } from './texts'

// The rights to read documents and texts. Every call that shows or changes a document or text begins with one of these
// functions.

export function findReadableDocument(bank: Bank, person: Person, id: number): PracticeDocument {
  const document = documentsOf(bank).find((each) => each.id === id)
  if (!document || !mayReadDocument(bank, person, document)) {
    throw new Refusal('1234', 'Bạn không có quyền xem văn bản này')
  }
  return document
}

/** The author and the receivers may read a document. So may people who can read a report about it. */
export const mayReadDocument = (bank: Bank, person: Person, document: PracticeDocument) =>
  document.author === person ||
  mailboxOf(bank, person).some((delivery) => delivery.document === document) ||
  reportsFor(bank, person).some(({ lines }) => lines.some((line) => line.document === document))

export function findReadableText(bank: Bank, person: Person, id: number): PracticeText {
  const text = textsOf(bank).find((each) => each.id === id)
  if (!text || !mayReadText(person, text)) throw new Refusal('1234', 'Bạn không có quyền xem văn bản này')
  if (text.isWithdrawn) throw new Refusal('4001', 'Văn bản đã được đơn vị trình thu hồi')
  return text
}

/**
 * Only the author may read a draft. Other texts are open to all who work on them, their assistants, and the clerks who
 * promulgate them.
 */
function mayReadText(person: Person, { facts, steps, publisher, submittedAt }: PracticeText) {
  if (!submittedAt) return facts.author === person
  const workers = [facts.author, ...steps.map((step) => step.person)]
  return (
    workers.some(({ id }) => id === person.id || person.leaderIds.includes(id)) ||
    person.roles.some(({ code, unit }) => code === 'VT' && unit === publisher)
  )
}
