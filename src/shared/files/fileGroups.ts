import type { DetailFileAttach } from '../../services/files/DetailFileAttach'
import type { FileModel } from '../../services/files/FileModel'
import type { ReferencedDocument } from '../../services/files/ReferencedDocument'
import type { Layout } from '../../ui_kit/look/layout'
import type { TextKey } from '../../ui_kit/texts/keys'

/** Files that belong together, and documents with files of their own. */
export interface FileGroup {
  readonly title: TextKey
  readonly count: number
  readonly files: readonly FileModel[]
  readonly documents: readonly ReferencedDocument[]
}

/** Returns main file, attachments, templates and attached documents, each as a group. Empty groups are left out. */
export function attachmentGroups(attachments: DetailFileAttach): readonly FileGroup[] {
  const { attach, attachmentDocument, referenceDocument } = attachments
  const documents = attachmentDocument.length > 0
  return [
    // If there is no main file, `attach` has no name.
    ...groupOf('file_main_sign', attach.name ? [attach] : []),
    ...groupOf('file_attach_menu', attachments.textOtherAttachment),
    ...groupOf('file_template', attachments.textAttachment),
    ...(documents
      ? [
          {
            title: 'document_attach' as const,
            count: referenceDocument.length,
            files: [],
            documents: referenceDocument,
          },
        ]
      : []),
  ]
}

/** Returns main file, attachments and templates of a document that another document refers to, each as a group. */
export const groupsOfDocument = ({ mainAttachments, attachTemplates }: ReferencedDocument) => [
  ...groupOf(
    'file_main_sign',
    mainAttachments?.filter((file) => file.isPrimaryFile),
  ),
  ...groupOf(
    'file_attach_menu',
    mainAttachments?.filter((file) => !file.isPrimaryFile),
  ),
  ...groupOf('file_template', attachTemplates),
]

/** Returns a list with one group, or an empty list if there are no files. */
export const groupOf = (title: TextKey, files?: readonly FileModel[] | null): readonly FileGroup[] =>
  files?.length ? [{ title, count: files.length, files, documents: [] }] : []

/** Returns the sections of the panel that lists all files of a document or text. */
export const buildAttachmentSections = (
  attachments: DetailFileAttach,
  { layout, isIncoming = false }: { layout: Layout; isIncoming?: boolean },
): readonly FileGroup[] =>
  attachmentGroups(attachments).map((group) => {
    const { attachmentDocument: files } = attachments
    const isTablet = layout === 'tablet'
    if (group.title === 'file_main_sign') {
      return { ...group, title: isTablet ? 'file_main' : isIncoming ? 'file_main_document' : group.title }
    }
    if (group.title !== 'document_attach') return group
    return { ...group, count: files.length, ...(isTablet && { files, documents: [] }) }
  })
