import { expect, test } from 'vitest'
import { lengthLimits, limitLength, textFormatters } from './textFormatters'

const format = (described: unknown, text: string) =>
  textFormatters({ inputFormatters: JSON.stringify(described) }, 'inputFormatters').reduce(
    (edit, change) => change(edit),
    { text, caret: text.length },
  )

const filter = (more: object, filterPattern: object = { type: 'RegExp', pattern: '\\d+' }) => [
  { type: 'FilteringTextInputFormatter', filterPattern, ...more },
]

test.each([
  [filter({ allow: true }), 'a12b3', '123'],
  [filter({ allow: true, replacementString: '-' }), 'a12b3c', '-12-3-'],
  [filter({ allow: 'true' }), 'a12b3', 'ab'],
  [filter({ replacementString: '$&' }), 'a1', 'a$&'],
  [filter({}, { type: 'text', pattern: 'a.' }), 'a.ab', 'ab'],
  [[{ type: 'LengthLimitingTextInputFormatter', maxLength: 2 }], 'Đàn', 'Đà'],
  [[{ type: 'LengthLimitingTextInputFormatter' }, { type: 'Other' }], 'Đàn', 'Đàn'],
  [[{ type: 'LengthLimitingTextInputFormatter', maxLength: -1 }], 'Đàn', 'Đàn'],
  [[{ type: 'EasyMask', mask: '"99/99"' }, ...filter({ allow: true })], '1234', '1234'],
])('%j turns "%s" into "%s"', (described, text, expected) => {
  expect(format(described, text)).toMatchObject({ text: expected, caret: expected.length })
})

const limit = limitLength(5)

test.each([
  ['abcde', 'abXcde', 3, 'abcde', 2],
  // Pasted over "bc".
  ['abcde', 'aXYZde', 4, 'aXYde', 3],
  ['aaaa', 'aaXYaa', 4, 'aaXaa', 3],
  // If the script has set a longer text, that stays.
  ['abcdefg', 'abcdXefg', 5, 'abcdefg', 4],
  ['abcdefg', 'abcdeg', 5, 'abcdeg', 5],
])('a field for five letters with "%s" turns "%s" into "%s"', (former, text, caret, expected, left) => {
  expect(limit({ text, caret }, former)).toEqual({ text: expected, caret: left })
})

test.each([
  7,
  {},
  [7],
  filter({}, { type: 'RegExp', pattern: '(' }),
  filter({ filterPattern: 7 }),
  [{ type: 'EasyMask' }],
])('%j is refused', (described) => {
  expect(() => format(described, '')).toThrow()
})

test('an "editable_text" can only limit the length', () => {
  const limits = (value: unknown) => lengthLimits({ inputFormatters: value }, 'inputFormatters')
  expect(limits({})).toEqual([])
  const [limit] = limits({
    TextInputFormatter: [{ type: 'Other' }, { type: 'LengthLimitingTextInputFormatter', value: 1 }],
  })
  expect(limit?.({ text: 'ab', caret: 2 })).toEqual({ text: 'a', caret: 1 })
  expect(() => limits({ a: 1 })).toThrow()
})
