import { childOrEmpty, cutInt, flag, int, optional, record, required, text } from '../../models/record'

/** How urgent a document is. */
export class DocumentTextType extends record('DocumentTextType', {
  priorityId: required(int()),
  priorityName: required(text()),
  isDefault: flag(),
}) {}

export class DocumentListItem extends record('DocumentListItem', {
  documentId: cutInt(),
  /** The id of the person's own entry for the document, which they can move to another tab. 0 if there is none. */
  documentInStaffId: cutInt(),
  registerNumber: text(),
  officeSender: text(),
  promulgateDate: text(),
  deadlineDate: text(),
  receiveDate: text(),
  /** "" until the person has read the document. */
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
  /** The deadline in the service's words: "Quá hạn 2 ngày". */
  dueStatusProcess: optional(text()),
  /** 1 if the document is marked as important. */
  isImportantAll: optional(int()),
  permissionImportant: optional(flag()),
}) {}
