import { readFileSync } from 'node:fs'
import { join } from 'node:path'
import { fileExtensionOf } from '../../../src/models/fileNames'
import { chance } from '../random'
import { makePdf } from './makePdf'
import { makeDocx, makeXlsx, makeZip } from './makeZip'

/** The content of a file, and how the file service sends it. */
export interface FileContent {
  readonly bytes: Buffer
  /** How many parts the file service sends. 1 by default. */
  readonly parts?: number
  readonly password?: string
  /** Whether the second part arrives damaged the first time. */
  readonly isDamagedAtFirst?: boolean
}

/** The files of document 5021, with which people can try out the viewer. */
export const filesToTry = {
  main: { name: 'Quy chế quản lý văn bản.pdf', megabytes: 0.03 },
  attachments: [
    { name: 'Thông báo lịch họp.pdf', megabytes: 0.01 },
    { name: 'Sổ tay nghiệp vụ.pdf', megabytes: 0.6 },
    { name: 'Giấy ủy quyền.pdf', megabytes: 0.05 },
    { name: 'Hồ sơ mời thầu.pdf', megabytes: 95.4 },
    { name: 'Bảng lương.pdf', megabytes: 0.01 },
    { name: 'Biên bản kiểm kê.pdf', megabytes: 0.01 },
    { name: 'a-b.pdf', megabytes: 0.01 },
    { name: 'a_b.pdf', megabytes: 0.01 },
    { name: 'Trụ sở chính.jpg', megabytes: 0.04 },
    { name: 'Tờ trình.docx', megabytes: 0.01 },
    { name: 'Số liệu quý I/2024.xlsx', megabytes: 0.01 },
    { name: 'Hồ sơ kèm theo.zip', megabytes: 0.01 },
    { name: 'Trang giới thiệu.html', megabytes: 0.01 },
    {
      name: '1. Kế hoạch chuyển đổi số giai đoạn 2024 - 2026 của các khối và chi nhánh Hà.pdf',
      megabytes: 0.01,
    },
    // Services don't always know the size of a file.
    { name: 'Ghi chú', megabytes: 0 },
    { name: 'Hợp đồng đã khóa.pdf', megabytes: 0.01 },
    { name: 'Biên bản thiếu trang.pdf', megabytes: 0.01 },
    { name: 'Bản quét hỏng.pdf', megabytes: 0.01 },
    { name: 'Trang lặp lại.pdf', megabytes: 0.7 },
    { name: 'Số trang sai.pdf', megabytes: 0.01 },
    { name: 'Ảnh chụp thiếu.jpg', megabytes: 0.02 },
  ],
}

/** Files with special content, by name. All others contain their name and origin. */
const special: Readonly<Record<string, (lines: Lines) => FileContent>> = {
  'Quy chế quản lý văn bản.pdf': (lines) => ({ bytes: makePdf(pagesOf(lines, 12)), parts: 3 }),
  'Sổ tay nghiệp vụ.pdf': (lines) => ({ bytes: makePdf(pagesOf(lines, 300)) }),
  'Giấy ủy quyền.pdf': () => ({
    bytes: makePdf([[]], { scan: { bytes: stored('scan.jp2'), width: 1000, height: 1414 } }),
  }),
  'Bản quét hỏng.pdf': () => ({
    bytes: makePdf([[]], { scan: { bytes: stored('scan.jp2').subarray(0, 200), width: 1000, height: 1414 } }),
  }),
  'Hợp đồng đã khóa.pdf': (lines) => ({ bytes: makePdf([lines], { isLocked: true }) }),
  'Biên bản thiếu trang.pdf': (lines) => ({ bytes: makePdf([lines], { lacksPage: true }) }),
  'Trang lặp lại.pdf': (lines) => ({ bytes: makePdf([lines, lines], { repeats: 100_000 }) }),
  'Số trang sai.pdf': (lines) => ({ bytes: makePdf([lines], { claimed: -1 }) }),
  'Ảnh chụp thiếu.jpg': () => ({ bytes: stored('photo.jpg').subarray(0, 20_000) }),
  'Hồ sơ mời thầu.pdf': (lines) => ({ bytes: largeFile(lines), parts: 10 }),
  'Bảng lương.pdf': (lines) => ({ bytes: makePdf([lines]), password: 'orsa2025' }),
  'Biên bản kiểm kê.pdf': (lines) => ({ bytes: makePdf([lines]), parts: 2, isDamagedAtFirst: true }),
}

const byExtension: Readonly<Record<string, (lines: Lines) => Buffer>> = {
  '.pdf': (lines) => makePdf([lines]),
  '.docx': makeDocx,
  '.xlsx': makeXlsx,
  '.zip': (lines) => makeZip({ 'Nội dung.txt': lines.join('\r\n') }),
  '.jpg': () => stored('photo.jpg'),
  '.html': ([title]) =>
    Buffer.from(`<!doctype html><h1>${title}</h1><script>document.title = 'ran'</script>`),
}

type Lines = readonly string[]

/** `origin` tells what the file belongs to. */
export function contentOf(name: string, origin: string): FileContent {
  const lines = [name, origin, '', ...sentences.slice(0, 3)]
  const make = byExtension[fileExtensionOf(name)] ?? (() => Buffer.from(lines.join('\n')))
  return special[name]?.(lines) ?? { bytes: make(lines) }
}

export const stored = (file: string) => readFileSync(join(import.meta.dirname, file))

/** Returns a PDF of 100 MB, which is made only once. */
function largeFile(lines: Lines) {
  const pattern = Buffer.from(Array.from({ length: 65_521 }, (_, index) => index * index))
  large ??= makePdf(pagesOf(lines, 4), { ballast: Buffer.alloc(100_000_000, pattern) })
  return large
}
let large: Buffer | undefined

const pagesOf = ([title = '', origin = '']: Lines, count: number) =>
  Array.from({ length: count }, (_, index) => {
    const { pick } = chance('page of file', index)
    const articles = Array.from({ length: 6 }, (_, place) => [
      `Điều ${index * 6 + place + 1}.`,
      pick(sentences),
      pick(sentences),
      '',
    ])
    return [index === 0 ? title : `Trang ${index + 1}`, index === 0 ? origin : title, '', ...articles.flat()]
  })

const sentences = [
  'Văn bản đến phải được đăng ký và trình trong ngày làm việc.',
  'Người ký chịu trách nhiệm về nội dung và thẩm quyền ban hành.',
  'Văn thư kiểm tra thể thức, ghi số và ngày trước khi phát hành.',
  'Văn bản khẩn được chuyển ngay sau khi ký và theo dõi đến khi nhận.',
  'Đơn vị soạn thảo lấy ý kiến của các khối có liên quan.',
  'Bản gốc được lưu tại Văn phòng, bản sao lưu tại đơn vị.',
  'Thời hạn xử lý tính từ khi văn bản đến đơn vị chủ trì.',
  'Mọi thay đổi phải được người đã ký đồng ý bằng văn bản.',
]
