import { expect, test } from 'vitest'
import { suggestOptions } from './SearchableSelectField'

const options = [
  { id: 2, label: 'Hải Phòng' },
  { id: -1, label: 'Tất cả' },
  { id: 1, label: 'Hà Nội' },
  { id: 3, label: 'Đà Nẵng' },
]

test.each([
  ['', ['Tất cả', 'Hà Nội', 'Hải Phòng', 'Đà Nẵng']],
  ['ha', ['Hà Nội', 'Hải Phòng']],
  ['TAT', ['Tất cả']],
  ['Huế', []],
])('"%s" finds %j', (text, labels) => {
  expect(suggestOptions(options, text).map(({ label }) => label)).toEqual(labels)
})
