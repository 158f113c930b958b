import { childOrEmpty, type Field, flag, int, list, optional, record, text } from '../../models/record'

/** Who created a document. */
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

/** Whom a document was sent to, by their numbers. */
export class TransferTargets extends record('TransferTargets', {
  staffList: list(int()),
  groupList: list(int()),
  /** Groups that were made for documents. */
  cvGroupList: list(int()),
}) {}

/** A unit in whose public collection a document stands. */
export class PublicCorpus extends record('PublicCorpus', { orgId: int(), name: text() }) {}

/** A person or unit that the service leaves out has an empty name; one without a name is called "N/A". */
const creator: Field<DocumentCreator> = {
  ...childOrEmpty(DocumentCreator),
  initial: new DocumentCreator({ fullName: '' }),
}
const unit: Field<BuiltGroupUnit> = {
  ...childOrEmpty(BuiltGroupUnit),
  initial: new BuiltGroupUnit({ name: '' }),
}

/** All that is known of a received document, without its files and its history. */
export class DocumentDetail extends record('DocumentDetail', {
  receivedPlace: text(),
  documentId: int(),
  /** The text from which it was made; 0 for a document that was never signed here. */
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
  /** The security type; 2 is a security document. */
  stypeId: int(),
  /** Where it comes from: 0 sent, 1 received, 2 public, 6 electronic. */
  isArrive: int(),
  /** The bank is still handing it out. */
  isTransferring: flag(),
  listPublicCorpusId: list(int()),
  listPublicCorpus: list(childOrEmpty(PublicCorpus)),
  /** Whether it was sent to the person who reads it in a report. */
  isSend: flag(),
  /** Whether it may be passed on. */
  isTransfer: flag(true),
  chanelCode: optional(text()),
  /** What was said when it was promulgated, and by whom. */
  opinionPromulgate: optional(text()),
  opinionPromulgateUser: optional(text()),
  typeBookPromulgateId: optional(int()),
  typeBookPromulgateName: optional(text()),
  createdDate: optional(text()),
  sendDestination: optional(int()),
  responseToCode: optional(text()),
  /** 1 for a document that is marked as important. */
  isImportantAll: optional(int()),
  permissionImportant: optional(flag()),
}) {
  get corpusNames() {
    return this.listPublicCorpus.map(({ name }) => name).join(', ')
  }
}
