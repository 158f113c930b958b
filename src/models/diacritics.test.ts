import { expect, test } from 'vitest'
import { containsText, removeVietnameseDiacritics, splitByHits } from './diacritics'

test.each([
  ['Đường', 'Duong'],
  ['Nguyễn Thị Ánh', 'Nguyen Thi Anh'],
  ['ĐÔNG', 'DONG'],
  ['Ỹ ữ ẵ ợ', 'Y u a o'],
  ['e\u0301 ñ ç ö 1-2', 'e\u0301 ñ ç ö 1-2'],
  ['', ''],
])('"%s" becomes "%s"', (text, plain) => {
  expect(removeVietnameseDiacritics(text)).toBe(plain)
})

test('a search ignores accents and letter case', () => {
  expect(containsText('Nguyễn Thị Ánh', 'THI a')).toBe(true)
  expect(containsText('Nguyen', 'Nguyễn')).toBe(true)
  expect(containsText('Nguyễn', 'nguyê\u0303n')).toBe(true)
  expect(containsText('Nguyễn', 'Nguyên Thị')).toBe(false)
})

test.each([
  ['Nguyễn Thị Hà', 'ha', ['Nguyễn Thị ', 'Hà', '']],
  // Here the accents are characters of their own.
  ['Nguyễn Thị Hà'.normalize('NFD'), 'thi', ['Nguyễn ', 'Thị', ' Hà']],
  ['Hà Thu Hà - hathu@orsa', 'HÀ', ['', 'Hà', ' Thu ', 'Hà', ' - ', 'ha', 'thu@orsa']],
  ['Nguyễn Thị Hà', 'Huế', ['Nguyễn Thị Hà']],
  ['Nguyễn Thị Hà', '', ['Nguyễn Thị Hà']],
])('in "%s" a search for "%s" finds %j', (text, part, pieces) => {
  expect(splitByHits(text, part)).toEqual(pieces)
})
