import { int, json, list, optional, record, text } from '../../models/record'

/** The values with which a text is promulgated. The service proposes them, and expects all keys back in this order. */
export class PromulgateInfo extends record('PromulgateInfo', {
  textId: optional(int()),
  title: optional(text()),
  /** The unit whose book contains the text. */
  ledgerOrgId: optional(int()),
  incomingNumber: optional(int()),
  groupDocumentId: optional(int()),
  description: optional(text()),
  registerNumber: optional(text()),
  priorityId: optional(int()),
  cvPriorityReasonId: optional(int()),
  code: optional(text()),
  typeId: optional(int()),
  sTypeId: optional(int()),
  areaId: optional(int()),
  textGroup: optional(int()),
  organGroup: optional(int()),
  officeSender: optional(text()),
  /** How the text is promulgated: 0 sent, 1 received, 3 public, 4 released outside. */
  isArrive: optional(int()),
  sendingAgencyId: optional(int()),
  promulgateDate: optional(text()),
  expirationDate: optional(text()),
  effectiveDate: optional(text()),
  receiveDate: optional(text()),
  deadlineDate: optional(text()),
  keepCopyPlace: optional(text()),
  receivedPlace: optional(text()),
  numberOfCopy: optional(int()),
  signerName: optional(text()),
  files: optional(json()),
  documentTransferDTO: optional(json()),
  listPublicCorpusId: optional(list(int())),
  documentId: optional(int()),
  opinionPromulgate: optional(text()),
  typeBookPromulgateId: optional(int()),
}) {}

/** The book of a unit in which received documents are entered. */
export class DocumentBook extends record('DocumentBook', {
  sysOrganizationId: int(),
  name: text(),
  /** The next number to use. */
  incomingNumber: int(),
}) {}
