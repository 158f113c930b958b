import { child, int, list, optional, record, text } from '../../models/record'
import { CommentFile } from '../files/CommentFile'
import { FileModel } from '../files/FileModel'

export class MissionFile extends record('MissionFile', {
  fileAttachmentId: optional(int()),
  filePath: optional(text()),
  fileName: optional(text()),
  storage: optional(text()),
}) {
  /**
   * Converts the file so that people can open it. Missions don't contain the size of a file, but the file service
   * expects one. So the size is invented.
   */
  toAttachmentFile() {
    return new FileModel({
      name: this.fileName ?? '',
      path: this.filePath ?? '',
      storage: this.storage ?? '',
      isPrimaryFile: true,
      fileSize: 100_000,
    })
  }

  /** Converts the file so that a form can send it back. */
  toCommentFile() {
    return new CommentFile({
      id: this.fileAttachmentId,
      storage: this.storage,
      path: this.filePath,
      uploadedPath: this.filePath,
      fileName: this.fileName ?? '',
    })
  }
}

export class DocumentReference extends record('DocumentReference', {
  documentId: optional(int()),
  code: optional(text()),
  builtGroup: optional(text()),
  content: optional(text()),
  promulgateDate: optional(text()),
}) {}

export class MissionFilesAndReferences extends record('MissionFilesAndReferences', {
  fileMissionDetails: list(child(MissionFile)),
  documentReferences: list(child(DocumentReference)),
}) {}
