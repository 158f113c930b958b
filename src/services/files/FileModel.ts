import { cutInt, flag, int, optional, real, record, text } from '../../models/record'

export class FileModel extends record(
  'FileModel',
  {
    meetingRecordId: optional(int()),
    id: optional(int()),
    /** Marks the main file of a referenced document. */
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
    /** In bytes. 0 if the service doesn't know. */
    fileSize: real(),
    isTemplate: flag(),
    attachmentId: optional(cutInt()),
    filesCommentSignId: optional(cutInt()),
    /** The password of a protected file. It is only sent at the start of a download, and never stored. */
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
  /** The services send the path as `path`, but read it as `filePath`. */
  override toJson() {
    return { filePath: this.path, ...super.toJson() }
  }
}
