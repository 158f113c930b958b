import { expect, test } from 'vitest'
import { containsText, removeVietnameseDiacritics } from './diacritics'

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
