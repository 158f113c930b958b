import { flag, int, optional, record, required, text } from '../../models/record'

/** A file that was uploaded to go with a comment or a form. */
export class CommentFile extends record(
  'CommentFile',
  {
    id: optional(int()),
    filesCommentSignId: optional(int()),
    path: optional(text()),
    storage: optional(text()),
    uploadedPath: optional(text()),
    fileName: required(text()),
    /** The same as `fileName`, because some services expect it here. */
    name: optional(text()),
    fileType: optional(int()),
    fileEntryId: int(-1),
    isMarkedAsDeleted: flag(),
    /** In bytes. */
    fileSize: int(),
    stringFile: text(),
    textId: int(),
  },
  {
    prepare: (json) => ({ ...json, name: json.fileName, path: json.path ?? json.uploadedPath }),
  },
) {
  override toJson() {
    return { ...super.toJson(), name: this.fileName }
  }
}
