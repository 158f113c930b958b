import type { PracticeDocument } from './documents'
import { filesToTry } from './files/contents'
import { chance } from './random'

/** The files of a document, in the groups that the services use. */
export interface DocumentFiles {
  readonly main?: FileFacts
  readonly attachments?: readonly FileFacts[]
  readonly templates?: readonly FileFacts[]
  /** Other documents that came with this document, and their files. */
  readonly attachedDocuments?: readonly {
    readonly id: number
    readonly title: string
    readonly files: readonly FileFacts[]
  }[]
}

interface FileFacts {
  readonly name: string
  readonly megabytes: number
  /** Only for files that need a fixed id. */
  readonly attachId?: number
}

const table: Readonly<Record<number, DocumentFiles>> = {
  5001: {
    main: { name: 'Quyết định ban hành.pdf', megabytes: 1.2 },
    attachments: [
      { name: 'Phụ lục 1 - Danh mục quy trình.pdf', megabytes: 0.8 },
      {
        name: 'Phụ lục 2 - Kế hoạch triển khai theo quý của các khối, phòng ban và chi nhánh.xlsx',
        megabytes: 0.3,
      },
    ],
    templates: [{ name: 'Mẫu báo cáo.docx', megabytes: 0.1 }],
    attachedDocuments: [
      { id: 5031, title: 'Tờ trình', files: [{ name: 'Tờ trình.pdf', megabytes: 0.6 }] },
      { id: 5032, title: 'Biên bản họp', files: [{ name: 'Biên bản họp.pdf', megabytes: 0.4 }] },
    ],
  },
  5003: {},
  5021: filesToTry,
}

export const filesOfDocument = (document: PracticeDocument) =>
  fileLists(table[document.id] ?? inventFiles(document.id, document.code), { documentId: document.id })

/**
 * Returns the reply about the files of a document or text. The ids of files are unique, because no document has the
 * same id as a text.
 */
export function fileLists(files: DocumentFiles, owner: { documentId: number } | { textId: number }) {
  const { main, attachments = [], templates = [], attachedDocuments = [] } = files
  const [[kind, id] = ['', 0]] = Object.entries(owner)
  let place = 0
  const write = ({ name, megabytes, attachId }: FileFacts, special: object = {}) => {
    place += 1
    return {
      attachId: attachId ?? id * 100 + place,
      ...owner,
      storage: 'document',
      path: `/${kind.replace('Id', '')}/${id}/${place}`,
      name,
      fileOrder: place,
      filePage: 1,
      fileSize: Math.round(megabytes * 1_048_576),
      isPrimaryFile: false,
      isTemplate: false,
      ...special,
    }
  }
  const attach = main ? write(main, { isPrimaryFile: true }) : null
  const textOtherAttachment = attachments.map((file) => write(file))
  const textAttachment = templates.map((file) => write(file, { isTemplate: true }))
  const referenceDocument = attachedDocuments.map(({ id, title, files }) => ({
    documentId: id,
    title,
    mainAttachments: files.map((file, index) => {
      const { attachId, ...values } = write(file, { isPrimaryFile: index === 0 })
      return { ...values, attachId: 0, attachmentId: attachId }
    }),
  }))
  const attachmentDocument = referenceDocument.flatMap(({ mainAttachments }) => mainAttachments)
  return { attach, textOtherAttachment, textAttachment, attachmentDocument, referenceDocument }
}

export function inventFiles(id: number, name: string): DocumentFiles {
  const { below } = chance('files of document', id)
  return {
    main: { name: `${name.replaceAll('/', '-')}.pdf`, megabytes: 0.2 + below(30) / 10 },
    attachments: usualAttachments.slice(0, below(usualAttachments.length + 1)),
  }
}

const usualAttachments = [
  { name: 'Phụ lục.pdf', megabytes: 0.5 },
  { name: 'Dự toán kinh phí.xlsx', megabytes: 0.1 },
  { name: 'Danh sách đơn vị.docx', megabytes: 0.1 },
]
