import type { DetailFileAttach } from '../../services/files/DetailFileAttach'
import type { FileModel } from '../../services/files/FileModel'

/** What a text shows of its files. A main file without a name stands for none. */
export const filesOf = (attachments: DetailFileAttach): readonly FileModel[] => [
  ...(attachments.attach.name ? [attachments.attach] : []),
  ...attachments.textOtherAttachment,
  ...attachments.textAttachment,
  ...attachments.attachmentDocument,
]
