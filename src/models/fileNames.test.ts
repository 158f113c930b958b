import { expect, test } from 'vitest'
import {
  fileExtensionOf,
  fileTypeIcon,
  formatFileSize,
  isImageFile,
  isPdfFile,
  normaliseFileName,
  shortenFileName,
  shownFileName,
} from './fileNames'
import { formatDecimal } from './numbers'

test.each([
  ['a/b.c/report.final.PDF', '.PDF'],
  ['a.b/report', ''],
  ['a/.env', ''],
  ['report.', '.'],
])('the extension of "%s" is "%s"', (path, extension) => {
  expect(fileExtensionOf(path)).toBe(extension)
})

test('the letter case of an extension counts for its picture, but not for the kind of file', () => {
  expect([fileTypeIcon('a.pdf'), fileTypeIcon('a.PDF'), fileTypeIcon('a')]).toEqual([
    'ic_pdf.svg',
    'ic_other_file.svg',
    'ic_other_file.svg',
  ])
  expect([isPdfFile('a.PDF'), isImageFile('a.JPeg'), isImageFile('a.gif')]).toEqual([true, true, false])
})

test.each([
  [0, '0.0 KB'],
  [500, '0.5 KB'],
  [1536, '1.54 KB'],
  [1_000_000, '1000.0 KB'],
  [1_000_001, '1.0 MB'],
  [1_234_567_890, '1234.57 MB'],
])('%d bytes are %s', (bytes, text) => {
  expect(formatFileSize(bytes)).toBe(text)
})

test('a pattern can leave out the fraction', () => {
  expect([1.5, 2, 125 / 60].map((hours) => formatDecimal(hours, '###.##'))).toEqual(['1.5', '2', '2.08'])
})

test.each([
  [`${'a'.repeat(46)}.pdf`, `${'a'.repeat(46)}.pdf`],
  [`${'a'.repeat(47)}.pdf`, `${'a'.repeat(47)}.pd...pdf`],
  [`${'a'.repeat(60)}.pdf`, `${'a'.repeat(50)}...pdf`],
  [`${'a'.repeat(60)}.longextension`, `${'a'.repeat(50)}...`],
  ['a'.repeat(60), `${'a'.repeat(50)}..`],
])('%s is shortened', (name, short) => {
  expect(shortenFileName(name)).toBe(short)
})

test.each([
  ['Báo cáo  (1).pdf', 'Bao_cao_1.pdf'],
  ['__x__.docx', 'x.docx'],
  ['(!).PDF', '.PDF'],
  ['thư mục/Đề án.v2.xlsx', 'De_an_v2.xlsx'],
])('"%s" is stored as "%s"', (name, stored) => {
  expect(normaliseFileName(name)).toBe(stored)
})

test('a name is in one line, and can not look like that of another kind of file', () => {
  expect(shownFileName('Ảnh_\u202egpj.exe')).toBe('Ảnh_gpj.exe')
  expect(shownFileName('Sổ\ntay.pdf'.normalize('NFD'))).toBe('Sổ tay.pdf')
})
