import { addDays, subDays } from 'date-fns'
import { containsText } from '../../src/models/diacritics'
import type { DocumentBodyParams } from '../../src/services/documents/DocumentBodyParams'
import { DocumentTab } from '../../src/services/documents/DocumentTab'
import type { FolderDocumentFilter } from '../../src/services/documents/FolderDocumentFilter'
import type { Bank } from '../Bank'
import { type Call, type Calls, Refusal } from '../Call'
import { priorityNames } from '../data/documentKinds'
import type { PracticeDocument } from '../data/documents'
import type { Person } from '../data/Person'
import { dayOf, timeOf } from '../dates'
import { type Delivery, documentsOf, mailboxOf } from '../mailboxes'
import { pageOf } from '../paging'
import { mayReadDocument } from '../rights'

export const documentCalls: Calls = {
  /** Counts the documents from the days that a list shows by default. */
  'document/v1.0/count-document': ({ bank, person }) => {
    const [fromDay, toDay] = [dayOf(subDays(bank.now(), 88)), dayOf(addDays(bank.now(), 1))]
    const latest = mailboxOf(bank, person).filter(({ receivedAt }) => isBetween(receivedAt, fromDay, toDay))
    const received = latest.filter(({ folder }) => folder === DocumentTab.received)
    return {
      allDocument: received.length,
      unreadDocument: received.filter(({ readAt }) => readAt === null).length,
      transferDocument: latest.filter(({ folder }) => folder === DocumentTab.transferred).length,
    }
  },

  /**
   * With an `id`, the filters don't count. People then also find documents that they haven't received, but may read.
   */
  'document/v1.0/search': ({ bank, person, body, query }: Call<DocumentBodyParams>) => {
    const found =
      typeof body.id === 'number'
        ? entriesOf(bank, person, body.id)
        : mailboxOf(bank, person).filter((delivery) => fits(delivery, body))
    return pageOf(found, query, (delivery) => listItem(delivery, person))
  },

  'document/v1.0/web/folder': ({ bank, person, body, query }: Call<FolderDocumentFilter>) => {
    const found =
      body.documentFolderId === 1 ? mailboxOf(bank, person) : ownDocuments(documentsOf(bank), person)
    return pageOf(
      found.filter(
        ({ document, receivedAt }) =>
          isBetween(receivedAt, body.fromDate, body.toDate) && hasKeyword(document, body.keyword),
      ),
      query,
      folderItem,
    )
  },

  'document/v1.0/send-to-folder': ({ bank, person, body }: Call<SendToFolder>) => {
    const mailbox = mailboxOf(bank, person)
    const deliveries = body.documentInStaffIds.map((id) => mailbox.find((delivery) => delivery.id === id))
    if (deliveries.includes(undefined)) throw new Refusal('403', 'Văn bản không thuộc quyền xử lý của bạn')
    for (const delivery of deliveries) if (delivery) delivery.folder = body.documentFolderType
  },
}

interface SendToFolder {
  readonly documentInStaffIds: readonly number[]
  readonly documentFolderType: number
}

/** Null and missing values match everything, and so does -1 in `statusProcessing`. */
function fits(delivery: Delivery, body: DocumentBodyParams) {
  const { document, sender, unit, folder, groupId, daysLeft } = delivery
  const values: readonly (readonly [wanted: unknown, value: unknown])[] = [
    [body.groupDocumentId, groupId],
    [body.senderId, sender.id],
    [body.status, Number(delivery.isProcessed)],
    [body.areaId, document.areaId],
    [body.priorityId, document.priorityId],
    [body.securityTypeId, document.securityId],
    [body.typeId, document.typeId],
    [body.signer, document.signer.fullName],
    [body.orgPublic, document.signer.unit.name],
    [body.arrive, document.arrive],
    [body.opinionPromulgate, delivery.hasOpinion ? 1 : 2],
    [body.markDocument, Number(delivery.isImportant)],
    [body.typeTransfer, Number(delivery.isSentAutomatically)],
    [body.unitId, unit.id],
    [body.organGroup, document.organGroupId],
    [body.documentGroups, document.textGroupId],
    [body.statusDocumentWeb, Number(daysLeft < 0)],
    [body.autoKeyword, Number(delivery.hasAutoKeyword)],
    [body.documentReassigned, Number(delivery.isReassigned)],
  ]
  return (
    body.statusDocument.includes(folder) &&
    (body.statusProcessing.includes(-1) ||
      body.statusProcessing.includes(Number(delivery.readAt !== null))) &&
    isBetween(delivery.receivedAt, body.fromDate, body.toDate) &&
    values.every(([wanted, value]) => (wanted ?? null) === null || wanted === value) &&
    hasKeyword(document, body.keyword)
  )
}

function entriesOf(bank: Bank, person: Person, id: number): readonly ListEntry[] {
  const received = mailboxOf(bank, person).filter(({ document }) => document.id === id)
  const document = documentsOf(bank).find((each) => each.id === id)
  if (received.length > 0 || !document || !mayReadDocument(bank, person, document)) return received
  const { signedAt: receivedAt } = document
  const unread = { readAt: null, isImportant: false, daysLeft: 0, folder: DocumentTab.received }
  return [{ id: 0, document, receivedAt, ...unread }]
}

/** Both days are included. */
const isBetween = (date: Date, fromDay: string, toDay: string) =>
  dayOf(date) >= fromDay && dayOf(date) <= toDay

const hasKeyword = ({ id, code, title, signer }: PracticeDocument, keyword: string) =>
  containsText([id, code, title, signer.fullName].join('\n'), keyword.trim())

type ListEntry = Pick<
  Delivery,
  'id' | 'document' | 'receivedAt' | 'readAt' | 'isImportant' | 'daysLeft' | 'folder'
>

function listItem(delivery: ListEntry, person: Person) {
  const { document, daysLeft, isImportant, folder } = delivery
  return agreeing(document, {
    ...documentValues(document),
    documentInStaffId: delivery.id,
    promulgateDate: timeOf(document.signedAt),
    deadlineDate: '',
    receiveDate: timeOf(delivery.receivedAt),
    confirmTime: delivery.readAt ? timeOf(delivery.readAt) : '',
    textType: {
      priorityId: document.priorityId,
      priorityName: priorityNames[document.priorityId - 1] ?? '',
      isDefault: false,
    },
    staffIdVof2: person.id,
    builtGroup: document.author.unit.name,
    comment: '',
    isImportant: 0,
    dueStatusProcess: folder === DocumentTab.followed ? dueText(daysLeft) : null,
    isImportantAll: Number(isImportant),
    permissionImportant: folder === DocumentTab.followed,
  })
}

/** Replaces values of the row by those in the document's `detail`, so that lists show the same as the open document. */
const agreeing = <Row extends object>({ detail = {} }: PracticeDocument, row: Row): Row => ({
  ...row,
  ...Object.fromEntries(Object.entries(detail).filter(([key]) => key in row)),
})

function dueText(daysLeft: number) {
  if (daysLeft === 0) return 'Đến hạn hôm nay'
  return daysLeft < 0 ? `Quá hạn ${-daysLeft} ngày` : `Còn ${daysLeft} ngày`
}

const ownDocuments = (documents: readonly PracticeDocument[], person: Person): readonly FolderEntry[] =>
  documents
    .filter(({ author }) => author === person)
    .map((document) => ({ id: 0, document, sender: person, receivedAt: document.signedAt, readAt: null }))

/** Items of folders have more keys than those of lists, and their `confirmTime` may be null. */
function folderItem({ id, document, sender, receivedAt, readAt }: FolderEntry) {
  return agreeing(document, {
    ...documentValues(document),
    documentInStaffId: id,
    promulgateDate: timeOf(document.signedAt),
    receiveDate: timeOf(receivedAt),
    confirmTime: readAt && timeOf(readAt),
    priorityId: document.priorityId,
    textType: { priorityId: document.priorityId, name: priorityNames[document.priorityId - 1] ?? '' },
    signerId: document.signer.id,
    userSend: sender.userName,
    userSendFullName: sender.fullName,
  })
}

type FolderEntry = Pick<Delivery, 'id' | 'document' | 'sender' | 'receivedAt' | 'readAt'>

export const documentValues = ({
  id,
  code,
  title,
  content,
  signer,
  author,
  securityId,
}: PracticeDocument) => ({
  documentId: id,
  registerNumber: `${id % 10_000}`,
  officeSender: signer.unit.name,
  code,
  title,
  content,
  signer: signer.fullName,
  signFinalEmpName: signer.fullName,
  stypeId: securityId,
  creatorIdVof2: author.id,
})
