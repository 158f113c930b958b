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

/** Why a text has its priority. Unlike in the filters, any of its keys may be missing. */
export class PriorityReason extends record(
  'CvPriorityReason',
  { reasonId: cutInt(), name: text(), priorityId: int() },
  { prints: ['reasonId', 'name', 'priorityId'] },
) {}

/** What somebody said who confirmed a text. */
export class OpinionApproval extends record('OpinionApproval', {
  userApproval: optional(text()),
  positionApproval: optional(text()),
  result: optional(text()),
  comment: optional(text()),
  approvalDate: optional(text()),
}) {}

/** All that is known of a text to sign, without its files and its steps. */
export class DetailSignModel extends record('DetailSignModel', {
  opinionApprovals: list(child(OpinionApproval)),
  rejectEnable: flag(true),
  isStatusTRA: flag(),
  isOldLeader: flag(),
  /** How far a request for further papers has got. */
  textRequestAddStatus: optional(cutInt()),
  registerNumberDocument: optional(int()),
  /** Until when the papers should come, and when they came. */
  deadlineTimeAddFile: optional(text()),
  realTimeAddFile: optional(text()),
  textRequestAddMessage: optional(text()),
  textId: cutInt(),
  description: text(),
  typeId: cutInt(),
  areaId: cutInt(),
  /** Of the text as a whole; `stateSign` is the reader's own. */
  state: cutInt(),
  title: text(),
  receiverPlace: text(),
  createDate: text(),
  creatorId: cutInt(),
  priorityId: cutInt(),
  /** At which step it is; -1 where `signLevelParallel` tells it. */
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
  /** Who wrote it. */
  userInfo: child(SignPerson),
  securityType: child(SecurityType),
  documentType: child(DocumentType),
  receiveDate: text(),
  signFinalEmp: child(SignPerson),
  /** The security type; 2 is a secret text. */
  sTypeId: cutInt(),
  promulgateEmp: child(SignPerson),
  pic: list(child(Pic)),
  signLevelParallel: cutInt(),
  isEditText: flag(),
  /** The signing list in which the reader has it. */
  tabId: int(1),
  waitingSigning: optional(flag()),
  /** What the reader has done with it, or still has to. */
  stateSign: int(1),
  /** The reason of its priority, where it was typed. */
  reasonSla: text(),
  listPublicCorpusId: list(int()),
  listPublicCorpus: list(child(PublicCorpus)),
  /** The documents spell it "chanelCode". */
  channelCode: text('Tessel'),
  mediaType: int(),
  isEditComment: flag(),
  hierarchyIds: unwritten(list(int())),
  /** 1 for a text that is marked as important. */
  importantMark: optional(int()),
  isChangeAssistant: optional(flag()),
  leaderId: optional(int()),
  /** What was said when it was promulgated, and by whom. */
  opinionPromulgate: optional(text()),
  opinionPromulgateUser: optional(text()),
  levelId: optional(int()),
  levelName: optional(text()),
  typeBookPromulgateId: optional(int()),
  typeBookPromulgateName: optional(text()),
  promulgateTypeId: optional(int()),
  promulgateTypeName: optional(text()),
  /** 1 where a seal is needed. */
  sealRequired: optional(int()),
  /** 1 while it is missing. */
  sealStatus: optional(int()),
  sealStatusName: optional(text()),
}) {
  get corpusNames() {
    return this.listPublicCorpus.map(({ name }) => name).join(', ')
  }
}
