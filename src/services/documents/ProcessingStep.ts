import { child, cutInt, flag, list, optional, record, text } from '../../models/record'
import { FileModel } from '../files/FileModel'

/** The fields that steps of documents and steps of texts have in common. */
export const stepFields = {
  textId: cutInt(),
  textProcessId: cutInt(),
  /** 2 means rejected, and 4 done. With any other number, the step is still to be done. */
  state: cutInt(),
  sendDate: text(),
  actionDate: text(),
  textComment: text(),
  /** 1 and 4 are reviews, 2 means initials (a "flash signature"), 3 is a digital signature. */
  signatureType: cutInt(),
  signLevelParallel: optional(cutInt()),
  /** The id of the person. */
  empVhrId: cutInt(),
  fullName: text(),
  positionName: text(),
  stateAction: text(),
  files: list(child(FileModel)),
  delegationNote: text(),
  orgVhrName: text(),
  orgVhrId: cutInt(),
  hasCommentHidden: optional(flag()),
  signLevel: cutInt(),
  assignerNameVof2: text(),
  /** A data URI. */
  avatar: text(),
}

/** What one person was asked to do with a document, and whether they have done it. */
export class ProcessingStep extends record('ProcessingStep', { ...stepFields, assignerIdVof2: cutInt() }) {}

/** The people who have worked on a document, and those who still have to. */
export class DocumentDetailInfoModel extends record(
  'DocumentDetailInfoModel',
  {
    approvalSign: list(child(ProcessingStep)),
    assistantComment: list(child(ProcessingStep)),
    flashesSign: list(child(ProcessingStep)),
    approval: list(child(ProcessingStep)),
    flashesSignAll: list(child(ProcessingStep)),
  },
  { prints: ['approvalSign', 'assistantComment', 'flashesSign', 'approval', 'flashesSignAll'] },
) {}
