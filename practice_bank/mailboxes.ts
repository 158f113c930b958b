import { addMinutes } from 'date-fns'
import { DocumentTab } from '../src/services/documents/DocumentTab'
import type { Bank } from './Bank'
import { inventDocuments, type PracticeDocument } from './data/documents'
import { fixedDocuments } from './data/fixedDocuments'
import type { Person } from './data/Person'
import { drawnPeople } from './data/people'
import { chance } from './data/random'
import type { Unit } from './data/units'

// The documents of the bank, and who has them:
//
//   mailboxOf(bank, person)                          returns what a person has received, the newest first
//   deliver(bank, document, { from: person, to })    puts a document on top of the list of `to`, unread
//   removeDocument(bank, document)                   removes it from all lists
//   findReadableDocument(bank, person, id)           in rights.ts: every call that shows a document begins with it
//
// Documents with fixed ids are in data/fixedDocuments.ts.

/** A document that a person has received, and what the person has done with it. */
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
  /** Negative after the deadline. */
  readonly daysLeft: number
  readonly isSentAutomatically: boolean
  readonly hasAutoKeyword: boolean
  readonly isReassigned: boolean
  /** The comment of the sender. Invented deliveries have none. */
  readonly comment?: string
}

export const mailboxOf = (bank: Bank, person: Person): readonly Delivery[] => openMailbox(bank, person)

/**
 * Returns all deliveries of a document to the person. People may have received a document several times, and also
 * transferred it.
 */
export const deliveriesOf = (bank: Bank, person: Person, document: PracticeDocument) =>
  mailboxOf(bank, person).filter((delivery) => delivery.document === document)

/**
 * Whether the person has received the document. This creates no whole mailbox, so it is fast enough for hundreds of
 * people.
 */
export function hasReceived(bank: Bank, person: Person, document: PracticeDocument) {
  const { fixed, invented, mailboxes } = storeOf(bank)
  const newer = invented.slice(0, invented.indexOf(document) + 1)
  const deliveries = mailboxes.get(person) ?? [
    ...fixedDeliveries(fixed, person),
    ...inventDeliveries(newer, person),
  ]
  return deliveries.some((delivery) => delivery.document === document)
}

/** All documents of the bank, the newest first. */
export const documentsOf = (bank: Bank): readonly PracticeDocument[] => storeOf(bank).documents

/** All invented documents. Invented reports use this list, because it never changes. */
export const inventedDocumentsOf = (bank: Bank) => storeOf(bank).invented

/**
 * Puts the document into a mailbox. The document may be new to the bank. `special` replaces usual values of the
 * delivery.
 */
export function deliver(
  bank: Bank,
  document: PracticeDocument,
  { to, from, ...special }: { readonly to: Person; readonly from: Person } & Partial<Delivery>,
) {
  const store = storeOf(bank)
  if (!store.documents.includes(document)) store.documents.unshift(document)
  const mailbox = openMailbox(bank, to)
  store.delivered += 1
  const usual = newDelivery(store.delivered, document, to, from, bank.now())
  mailbox.unshift({ ...usual, ...special })
}

export function removeDocument(bank: Bank, document: PracticeDocument) {
  const { documents, mailboxes, removed } = storeOf(bank)
  removed.add(document)
  documents.splice(documents.indexOf(document), 1)
  for (const mailbox of mailboxes.values()) {
    const left = mailbox.filter((delivery) => delivery.document !== document)
    mailbox.splice(0, mailbox.length, ...left)
  }
}

const storeOf = (bank: Bank) =>
  bank.keep('documents', () => {
    const invented = inventDocuments(bank.now())
    const fixed = fixedDocuments(bank.now())
    return {
      invented,
      fixed,
      documents: [...fixed.map(({ document }) => document), ...invented],
      /** Each mailbox is made when it is first opened. */
      mailboxes: new Map<Person, Delivery[]>(),
      removed: new Set<PracticeDocument>(),
      /** How many documents were delivered since the start. */
      delivered: 0,
    }
  })

function openMailbox(bank: Bank, person: Person) {
  const { fixed, invented, mailboxes, removed } = storeOf(bank)
  const mailbox =
    mailboxes.get(person) ??
    [...fixedDeliveries(fixed, person), ...inventDeliveries(invented, person)].filter(
      ({ document }) => !removed.has(document),
    )
  mailboxes.set(person, mailbox)
  return mailbox
}

const fixedDeliveries = (fixed: ReturnType<typeof fixedDocuments>, person: Person): Delivery[] =>
  fixed.flatMap(({ document, liesWith }) =>
    liesWith
      .filter((each) => each.person === person)
      .map(({ person: _, ...special }, index) => {
        const id = person.id * 10_000 + document.id + index * 1000
        const sender = document.author === person ? document.signer : document.author
        const usual = newDelivery(id, document, person, sender, addMinutes(document.signedAt, 10))
        return { ...usual, ...special }
      }),
  )

const newDelivery = (
  id: number,
  document: PracticeDocument,
  to: Person,
  sender: Person,
  receivedAt: Date,
): Delivery => ({
  id,
  document,
  sender,
  unit: to.unit,
  receivedAt,
  folder: DocumentTab.received,
  groupId: null,
  readAt: null,
  isProcessed: false,
  isImportant: false,
  hasOpinion: false,
  daysLeft: 5,
  isSentAutomatically: false,
  hasAutoKeyword: false,
  isReassigned: false,
})

function inventDeliveries(documents: readonly PracticeDocument[], person: Person): Delivery[] {
  let grouped = 0
  return documents.flatMap((document, index) => {
    const { below, pick } = chance('delivery', person.id, document.id)
    const folder = pickFolder(below(100)) ?? (grouped < 80 ? DocumentTab.grouped : undefined)
    if (!folder) return []
    const receivedAt = addMinutes(document.signedAt, 10)
    const isRead = below(3) > 0
    return {
      id: person.id * 10_000 + index,
      document,
      sender: pick(drawnPeople),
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

/**
 * Returns the folder of an invented document, for a random number below 100. Undefined means that the document is in
 * one of the person's groups, or that the person hasn't received it.
 */
function pickFolder(chance: number) {
  if (chance < 45) return DocumentTab.received
  if (chance < 48) return DocumentTab.toComment
  if (chance < 56) return DocumentTab.transferred
  if (chance < 62) return DocumentTab.skipped
  return chance < 67 ? DocumentTab.followed : undefined
}
