import { addMinutes } from 'date-fns'
import { DocumentTab } from '../src/services/documents/DocumentTab'
import type { Bank } from './Bank'
import { inventDocuments, type PracticeDocument } from './data/documents'
import type { Person } from './data/Person'
import { people } from './data/people'
import { chance } from './data/random'
import type { Unit } from './data/units'

/** A document in the hands of a person. What the person does with it changes here. */
export interface Delivery {
  /** The services call it `documentInStaffId`. */
  readonly id: number
  readonly document: PracticeDocument
  readonly sender: Person
  readonly unit: Unit
  readonly receivedAt: Date
  /** One of `DocumentTab`. */
  folder: number
  readonly groupId: number | null
  readAt: Date | null
  isProcessed: boolean
  isImportant: boolean
  hasOpinion: boolean
  /** Until the deadline; negative when it has passed. */
  readonly daysLeft: number
  readonly isSentAutomatically: boolean
  readonly hasAutoKeyword: boolean
  readonly isReassigned: boolean
}

/** All that a person has received, the newest first. */
export const mailboxOf = (bank: Bank, person: Person): readonly Delivery[] =>
  bank.keep(`mailbox ${person.id}`, () => inventMailbox(documentsOf(bank), person))

/** All documents of the bank, the newest first. */
export const documentsOf = (bank: Bank) => bank.keep('documents', () => inventDocuments(bank.now()))

function inventMailbox(documents: readonly PracticeDocument[], person: Person): Delivery[] {
  const { below, pick } = chance(person.id)
  let grouped = 0
  return documents.flatMap((document, index) => {
    const folder = pickFolder(below(100)) ?? (grouped < 80 ? DocumentTab.grouped : undefined)
    if (!folder) return []
    const receivedAt = addMinutes(document.signedAt, 10)
    const isRead = below(3) > 0
    return {
      id: person.id * 10_000 + index,
      document,
      sender: pick(people),
      unit: pick(person.roles).unit,
      receivedAt,
      folder,
      // The third group stays empty.
      groupId: folder === DocumentTab.grouped ? (grouped++ < 60 ? 501 : 502) : null,
      readAt: isRead ? addMinutes(receivedAt, 5) : null,
      isProcessed: isRead && below(2) === 0,
      isImportant: below(4) === 0,
      hasOpinion: below(2) === 0,
      daysLeft: below(12) - 5,
      isSentAutomatically: below(2) === 0,
      hasAutoKeyword: below(2) === 0,
      isReassigned: below(4) === 0,
    }
  })
}

/** Of a hundred documents so many lie in each folder; the others did not come, or lie in a group. */
function pickFolder(chance: number) {
  if (chance < 45) return DocumentTab.received
  if (chance < 48) return DocumentTab.toComment
  if (chance < 56) return DocumentTab.transferred
  if (chance < 62) return DocumentTab.skipped
  return chance < 67 ? DocumentTab.followed : undefined
}
