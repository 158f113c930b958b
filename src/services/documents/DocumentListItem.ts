import { childOrEmpty, cutInt, flag, int, optional, record, required, text } from '../../models/record'

/** How urgent a document is. */
export class DocumentTextType extends record('DocumentTextType', {
  priorityId: required(int()),
  priorityName: required(text()),
  isDefault: flag(),
}) {}

/** A row of the document lists. */
export class DocumentListItem extends record('DocumentListItem', {
  documentId: cutInt(),
  /** The document in this person's hands. Moves between folders go by it; 0 when there is none. */
  documentInStaffId: cutInt(),
  registerNumber: text(),
  officeSender: text(),
  promulgateDate: text(),
  deadlineDate: text(),
  receiveDate: text(),
  /** Empty until the person has read the document. */
  confirmTime: text(),
  code: text(),
  signer: text(),
  content: text(),
  /** The security type. */
  stypeId: cutInt(),
  title: text(),
  textType: childOrEmpty(DocumentTextType),
  creatorIdVof2: cutInt(),
  staffIdVof2: cutInt(),
  builtGroup: text(),
  signFinalEmpName: text(),
  comment: text(),
  isImportant: int(),
  /** How it stands with the deadline, in the service's words: "Quá hạn 2 ngày". */
  dueStatusProcess: optional(text()),
  /** 1 for a document that is marked as important. */
  isImportantAll: optional(int()),
  permissionImportant: optional(flag()),
}) {}
