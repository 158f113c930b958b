import { type DocumentFiles, fileLists, inventFiles } from './documentFiles'
import type { PracticeText } from './PracticeText'

const table: Readonly<Record<number, DocumentFiles>> = {
  9001: {
    main: { name: 'Tờ trình nâng cấp hệ thống.pdf', megabytes: 1.4 },
    attachments: [
      {
        name: 'Phụ lục 1 - Dự toán kinh phí theo từng hạng mục của các khối và chi nhánh.xlsx',
        megabytes: 0.3,
      },
      { name: 'Phụ lục 2 - Tiến độ.pdf', megabytes: 0.6 },
    ],
    templates: [{ name: 'Mẫu quyết định.docx', megabytes: 0.1 }],
    attachedDocuments: [
      { id: 5031, title: 'Tờ trình', files: [{ name: 'Nghị quyết phiên họp.pdf', megabytes: 0.5 }] },
    ],
  },
  9002: { main: { name: 'Tờ trình.pdf', megabytes: 0.9, attachId: 71 } },
  9009: {},
}

/** Each signature is written into the main file, which then gets a new path. */
export function filesOfText({ id, facts, steps }: PracticeText) {
  const files = table[id] ?? inventFiles(id, `${facts.title.split(' ').slice(0, 8).join(' ')}`)
  const lists = fileLists(files, { textId: id })
  const signatures = steps.filter(({ kind, state }) => kind === 'signature' && state === 'done').length
  if (!lists.attach || signatures === 0) return lists
  return { ...lists, attach: { ...lists.attach, path: `${lists.attach.path}/signed/${signatures}` } }
}
