import type { DetailFileAttach } from '../../services/files/DetailFileAttach'
import type { FileModel } from '../../services/files/FileModel'

/** Returns the files that are shown for a text. If there is no main file, `attach` has no name. */
export const filesOf = (attachments: DetailFileAttach): readonly FileModel[] => [
  ...(attachments.attach.name ? [attachments.attach] : []),
  ...attachments.textOtherAttachment,
  ...attachments.textAttachment,
  ...attachments.attachmentDocument,
]
