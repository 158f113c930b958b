import { expect, test } from 'vitest'
import { sortOptions, suggestOptions } from './SearchableSelectField'

const options = [
  { id: 2, label: 'Hải Phòng' },
  { id: 4, label: 'Điện Biên' },
  { id: -1, label: 'Tất cả' },
  { id: 1, label: 'Hà Nội' },
  { id: 3, label: 'Đà Nẵng' },
  { id: 5, label: 'Dầu Tiếng' },
]
const labelsOf = (found: readonly { label: string }[]) => found.map(({ label }) => label)

test.each([
  ['ha', ['Hải Phòng', 'Hà Nội']],
  ['TAT', ['Tất cả']],
  ['Huế', []],
])('"%s" finds %j', (text, labels) => {
  expect(labelsOf(suggestOptions(options, text))).toEqual(labels)
})

test('the option for all comes first, and the others follow the alphabet', () => {
  expect(labelsOf(sortOptions(options))).toEqual([
    'Tất cả',
    'Dầu Tiếng',
    'Đà Nẵng',
    'Điện Biên',
    'Hà Nội',
    'Hải Phòng',
  ])
})
