import { childOrEmpty, type Field, flag, int, list, optional, record, text } from '../../models/record'

export class DocumentCreator extends record('DocumentCreator', {
  employeeId: int(),
  organizationId: int(),
  username: text(),
  employeeCode: text(),
  positionName: text(),
  mobilePhone: text(),
  email: text(),
  fullName: text('N/A'),
  gender: int(),
}) {}

/** The unit that issued a document. */
export class BuiltGroupUnit extends record('BuiltGroupUnit', {
  sysOrganizationId: int(),
  code: text(),
  path: text(),
  orgParentId: int(),
  orgLevel: int(),
  name: text('N/A'),
  pathName: text('N/A'),
}) {}

/** The ids of the people and groups to whom a document was sent. */
export class TransferTargets extends record('TransferTargets', {
  staffList: list(int()),
  groupList: list(int()),
  /** The ids of groups that exist only for sending documents. */
  cvGroupList: list(int()),
}) {}

/** A unit that has the document in its public collection. */
export class PublicCorpus extends record('PublicCorpus', { orgId: int(), name: text() }) {}

/** If the service leaves out the person or unit, its name is "". If only the name is missing, it is "N/A". */
const creator: Field<DocumentCreator> = {
  ...childOrEmpty(DocumentCreator),
  initial: new DocumentCreator({ fullName: '' }),
}
const unit: Field<BuiltGroupUnit> = {
  ...childOrEmpty(BuiltGroupUnit),
  initial: new BuiltGroupUnit({ name: '' }),
}

/** All details of a received document, without its files and its history. */
export class DocumentDetail extends record('DocumentDetail', {
  receivedPlace: text(),
  documentId: int(),
  /** The id of the signed text that became this document. 0 if it was never signed here. */
  textId: int(),
  registerNumber: text(),
  code: text(),
  receiveDate: text(),
  promulgateDate: text(),
  signer: text('N/A'),
  signerId: int(),
  priorityId: int(),
  content: text('N/A'),
  receiverComment: text('N/A'),
  typeId: int(),
  areaId: int(),
  creatorId: int(),
  creatorGroupId: int(),
  creatorIdVof2: int(),
  creatorGroupIdVof2: int(),
  builtGroupId: int(),
  title: text('N/A'),
  priorityName: text(),
  securityName: text(),
  areaName: text('N/A'),
  creatorInfo: creator,
  builtGroupInfo: unit,
  transferInfo: childOrEmpty(TransferTargets),
  /** The security type. 2 means that the document is secret. */
  stypeId: int(),
  /** Where the document comes from: 0 sent, 1 received, 2 public, 6 electronic. */
  isArrive: int(),
  /** Whether the bank is still delivering the document. */
  isTransferring: flag(),
  listPublicCorpusId: list(int()),
  listPublicCorpus: list(childOrEmpty(PublicCorpus)),
  /** For a document of a report: whether the reader has also received it directly. */
  isSend: flag(),
  /** Whether people may transfer the document to others. */
  isTransfer: flag(true),
  chanelCode: optional(text()),
  /** The opinion that was given when the document was promulgated, and who gave it. */
  opinionPromulgate: optional(text()),
  opinionPromulgateUser: optional(text()),
  typeBookPromulgateId: optional(int()),
  typeBookPromulgateName: optional(text()),
  createdDate: optional(text()),
  sendDestination: optional(int()),
  responseToCode: optional(text()),
  /** 1 if the document is marked as important. */
  isImportantAll: optional(int()),
  permissionImportant: optional(flag()),
}) {
  get corpusNames() {
    return this.listPublicCorpus.map(({ name }) => name).join(', ')
  }
}
