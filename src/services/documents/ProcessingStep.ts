import { child, cutInt, flag, list, optional, record, text } from '../../models/record'
import { FileModel } from '../files/FileModel'

/** What the steps of documents and of texts have alike. */
export const stepFields = {
  textId: cutInt(),
  textProcessId: cutInt(),
  /** 2 rejected, 4 done; anything else is still to be done. */
  state: cutInt(),
  sendDate: text(),
  actionDate: text(),
  textComment: text(),
  /** 1 and 4 reviews, 2 a flash signature, 3 a digital signature. */
  signatureType: cutInt(),
  signLevelParallel: optional(cutInt()),
  /** The person. */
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

/** What one person was asked to do with a document, and how far it got. */
export class ProcessingStep extends record('ProcessingStep', { ...stepFields, assignerIdVof2: cutInt() }) {}

/** Who has worked on a document, and who still has to. */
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
