import { cutInt, flag, int, optional, real, record, text } from '../../models/record'

/** A file of a document, a text, a meeting record or a mission. */
export class FileModel extends record(
  'FileModel',
  {
    meetingRecordId: optional(int()),
    id: optional(int()),
    /** Tells a main file of a referenced document from its other files. */
    isPrimaryFile: flag(),
    textAttachId: cutInt(),
    textId: cutInt(),
    documentId: cutInt(),
    attachId: cutInt(),
    storage: text(),
    path: text(),
    name: text(),
    fileOrder: cutInt(),
    filePage: cutInt(),
    /** In bytes; 0 when the service doesn't know. */
    fileSize: real(),
    isTemplate: flag(),
    attachmentId: optional(cutInt()),
    filesCommentSignId: optional(cutInt()),
    /** The password of a protected file. It only travels with the question for its parts, and is never kept. */
    passSecure: optional(text()),
  },
  {
    prints: [
      'isPrimaryFile',
      'textAttachId',
      'textId',
      'documentId',
      'attachId',
      'storage',
      'path',
      'name',
      'fileOrder',
      'filePage',
      'fileSize',
      'isTemplate',
    ],
  },
) {
  /** The services read the path under another key than they send it. */
  override toJson() {
    return { filePath: this.path, ...super.toJson() }
  }
}
