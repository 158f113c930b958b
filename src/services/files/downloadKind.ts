import { DetailFileAttach } from './DetailFileAttach'
import type { FileModel } from './FileModel'

/**
 * Returns the kind of a file, which the legacy download needs: 1 main file or attachment, 2 file of an attached
 * document, 3 template, 4 file of a comment. It depends on the group that contains the file.
 */
export function downloadKindOf(file: FileModel, attachments = new DetailFileAttach()): 1 | 2 | 3 | 4 {
  const documents = attachments.referenceDocument
  const isIn = (...groups: readonly (readonly FileModel[] | null)[]) =>
    groups.some((files) => files?.some((each) => each.equals(file)))
  if (isIn([attachments.attach], attachments.textOtherAttachment)) return 1
  if (isIn(attachments.textAttachment, ...documents.map((document) => document.attachTemplates))) return 3
  if (isIn(attachments.attachmentDocument, ...documents.map((document) => document.mainAttachments))) return 2
  return 4
}

/** Returns the id by which the legacy download finds the file. */
export function downloadIdOf(file: FileModel, kind: ReturnType<typeof downloadKindOf>) {
  const { attachId, attachmentId, filesCommentSignId } = file
  return { 1: attachId, 2: attachmentId, 3: attachId || attachmentId, 4: filesCommentSignId }[kind]
}
