import { Area, DocumentType, SecurityType } from '../../models/DocumentFilterCatalog'
import { child, cutInt, flag, int, list, optional, record, text, unwritten } from '../../models/record'
import { PublicCorpus } from '../documents/DocumentDetail'
import { Pic } from './Pic'

/** A person whom a text names. */
export class SignPerson extends record('SignPerson', {
  employeeId: cutInt(),
  username: text(),
  fullName: text(),
  positionName: text(),
  gender: cutInt(),
  mobilePhone: text(),
  email: text(),
}) {}

export class CvPriorityEntity extends record('CvPriorityEntity', { priorityId: cutInt(), name: text() }) {}

/** The reason for a text's priority. Unlike the reasons in filters, it may lack any of its keys. */
export class PriorityReason extends record(
  'CvPriorityReason',
  { reasonId: cutInt(), name: text(), priorityId: int() },
  { prints: ['reasonId', 'name', 'priorityId'] },
) {}

/** The opinion of a person who has confirmed a text. */
export class OpinionApproval extends record('OpinionApproval', {
  userApproval: optional(text()),
  positionApproval: optional(text()),
  result: optional(text()),
  comment: optional(text()),
  approvalDate: optional(text()),
}) {}

/** All details of a text to sign, without its files and its steps. */
export class DetailSignModel extends record('DetailSignModel', {
  opinionApprovals: list(child(OpinionApproval)),
  rejectEnable: flag(true),
  isStatusTRA: flag(),
  isOldLeader: flag(),
  /** The status of a request for further papers. */
  textRequestAddStatus: optional(cutInt()),
  registerNumberDocument: optional(int()),
  /** The deadline for these papers, and when they came. */
  deadlineTimeAddFile: optional(text()),
  realTimeAddFile: optional(text()),
  textRequestAddMessage: optional(text()),
  textId: cutInt(),
  description: text(),
  typeId: cutInt(),
  areaId: cutInt(),
  /** The state of the whole text, while `stateSign` is about the reader's own step. */
  state: cutInt(),
  title: text(),
  receiverPlace: text(),
  createDate: text(),
  creatorId: cutInt(),
  priorityId: cutInt(),
  /** The number of the present step. If it is -1, `signLevelParallel` contains the number instead. */
  signLevel: cutInt(),
  isDeleted: flag(),
  officeSenderId: cutInt(),
  code: text(),
  briefId: optional(int()),
  officePublishedId: cutInt(),
  createGroupId: cutInt(),
  isEncrypt: flag(),
  isVtReviewNew: flag(),
  officePublishedIdVof2: cutInt(),
  officePublishedNameVof2: text(),
  officeSenderIdVof2: cutInt(),
  officeSenderNameVof2: text(),
  autoPublicText: flag(),
  autoPromulgateText: flag(),
  autoSendText: flag(),
  creatorIdVof2: cutInt(),
  createGroupIdVof2: cutInt(),
  creatorNameVof2: text(),
  isLienke: cutInt(),
  isSecretMode: flag(),
  cvPriorityReasonId: cutInt(),
  cvPriorityEntity: child(CvPriorityEntity),
  cvPriorityReason: child(PriorityReason),
  area: child(Area),
  textState: text(),
  /** The author. */
  userInfo: child(SignPerson),
  securityType: child(SecurityType),
  documentType: child(DocumentType),
  receiveDate: text(),
  signFinalEmp: child(SignPerson),
  /** The security type. 2 means that the text is secret. */
  sTypeId: cutInt(),
  promulgateEmp: child(SignPerson),
  pic: list(child(Pic)),
  signLevelParallel: cutInt(),
  isEditText: flag(),
  /** The list in which the reader finds the text: see `SignList`. */
  tabId: int(1),
  waitingSigning: optional(flag()),
  /** What the reader has done with the text, or still has to do. */
  stateSign: int(1),
  /** The reason for the priority, if it was typed. */
  reasonSla: text(),
  listPublicCorpusId: list(int()),
  listPublicCorpus: list(child(PublicCorpus)),
  /** In documents this key is spelt "chanelCode". */
  channelCode: text('Tessel'),
  mediaType: int(),
  isEditComment: flag(),
  hierarchyIds: unwritten(list(int())),
  /** 1 if the text is marked as important. */
  importantMark: optional(int()),
  isChangeAssistant: optional(flag()),
  leaderId: optional(int()),
  /** The opinion that was given when the text was promulgated, and who gave it. */
  opinionPromulgate: optional(text()),
  opinionPromulgateUser: optional(text()),
  levelId: optional(int()),
  levelName: optional(text()),
  typeBookPromulgateId: optional(int()),
  typeBookPromulgateName: optional(text()),
  promulgateTypeId: optional(int()),
  promulgateTypeName: optional(text()),
  /** 1 if the text needs a seal. */
  sealRequired: optional(int()),
  /** 1 while the seal is missing. */
  sealStatus: optional(int()),
  sealStatusName: optional(text()),
}) {
  get corpusNames() {
    return this.listPublicCorpus.map(({ name }) => name).join(', ')
  }
}
