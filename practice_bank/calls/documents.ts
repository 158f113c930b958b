import { addDays, subDays } from 'date-fns'
import { containsText } from '../../src/models/diacritics'
import { DocumentCountModel } from '../../src/services/dashboard/DocumentCountModel'
import type { DocumentBodyParams } from '../../src/services/documents/DocumentBodyParams'
import { DocumentListItem, DocumentTextType } from '../../src/services/documents/DocumentListItem'
import { DocumentTab } from '../../src/services/documents/DocumentTab'
import type { FolderDocumentFilter } from '../../src/services/documents/FolderDocumentFilter'
import { DocumentPriorityDetail } from '../../src/services/documents/ReceivedDocument'
import { type Call, type Calls, Refusal } from '../Call'
import { priorityNames } from '../data/documentKinds'
import type { PracticeDocument } from '../data/documents'
import type { Person } from '../data/Person'
import { dayOf, timeOf } from '../dates'
import { type Delivery, documentsOf, mailboxOf } from '../mailboxes'
import { pageOf } from '../paging'

export const documentCalls: Calls = {
  /** Of the days that a list shows when it opens. */
  'document/v1.0/count-document': ({ bank, person }) => {
    const [fromDay, toDay] = [dayOf(subDays(bank.now(), 88)), dayOf(addDays(bank.now(), 1))]
    const latest = mailboxOf(bank, person).filter(({ receivedAt }) => isBetween(receivedAt, fromDay, toDay))
    const received = latest.filter(({ folder }) => folder === DocumentTab.received)
    return new DocumentCountModel({
      allDocument: received.length,
      unreadDocument: received.filter(({ readAt }) => readAt === null).length,
      transferDocument: latest.filter(({ folder }) => folder === DocumentTab.transferred).length,
    })
  },

  'document/v1.0/search': ({ bank, person, body, query }: Call<DocumentBodyParams>) =>
    pageOf(
      mailboxOf(bank, person).filter((delivery) => fits(delivery, body)),
      query,
      (delivery) => listItem(delivery, person),
    ),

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

/** A key without a value, or an id below zero, asks for nothing. */
function fits(delivery: Delivery, body: DocumentBodyParams) {
  const { document, sender, unit, folder, groupId, daysLeft } = delivery
  const values: readonly (readonly [wanted: unknown, value: unknown])[] = [
    [body.id, document.id],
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

/** Whole days, both included. */
const isBetween = (date: Date, fromDay: string, toDay: string) =>
  dayOf(date) >= fromDay && dayOf(date) <= toDay

const hasKeyword = ({ id, code, title, signer }: PracticeDocument, keyword: string) =>
  containsText([id, code, title, signer.fullName].join('\n'), keyword.trim())

function listItem(delivery: Delivery, person: Person) {
  const { document, daysLeft, isImportant, folder } = delivery
  return new DocumentListItem({
    ...documentValues(document),
    documentInStaffId: delivery.id,
    promulgateDate: timeOf(document.signedAt),
    receiveDate: timeOf(delivery.receivedAt),
    confirmTime: delivery.readAt ? timeOf(delivery.readAt) : '',
    textType: new DocumentTextType({
      priorityId: document.priorityId,
      priorityName: priorityNames[document.priorityId - 1] ?? '',
    }),
    staffIdVof2: person.id,
    dueStatusProcess: folder === DocumentTab.followed ? dueText(daysLeft) : null,
    isImportantAll: Number(isImportant),
    permissionImportant: folder === DocumentTab.followed,
  })
}

function dueText(daysLeft: number) {
  if (daysLeft === 0) return 'Đến hạn hôm nay'
  return daysLeft < 0 ? `Quá hạn ${-daysLeft} ngày` : `Còn ${daysLeft} ngày`
}

/** The documents that a person has written. */
const ownDocuments = (documents: readonly PracticeDocument[], person: Person): readonly FolderEntry[] =>
  documents
    .filter(({ author }) => author === person)
    .map((document) => ({ id: 0, document, sender: person, receivedAt: document.signedAt, readAt: null }))

/** An item of the folders has more keys than one of the lists, and its date of reading may be null. */
function folderItem({ id, document, sender, receivedAt, readAt }: FolderEntry) {
  return {
    ...documentValues(document),
    documentInStaffId: id,
    promulgateDate: timeOf(document.signedAt),
    receiveDate: timeOf(receivedAt),
    confirmTime: readAt && timeOf(readAt),
    priorityId: document.priorityId,
    textType: new DocumentPriorityDetail({
      priorityId: document.priorityId,
      name: priorityNames[document.priorityId - 1] ?? '',
    }),
    signerId: document.signer.id,
    userSend: sender.userName,
    userSendFullName: sender.fullName,
  }
}

type FolderEntry = Pick<Delivery, 'id' | 'document' | 'sender' | 'receivedAt' | 'readAt'>

const documentValues = ({ id, code, title, content, signer, author, securityId }: PracticeDocument) => ({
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
