import { expect, test } from 'vitest'
import { DocumentListItem } from '../../../services/documents/DocumentListItem'
import { linesWith, type ReportLine, withLineAt, withTicks } from './lines'

const row = (documentId: number, documentInStaffId: number, title = '') => ({
  document: new DocumentListItem({ documentId, documentInStaffId, title, isImportant: 2 }),
  comment: null,
})
const [first, again, other] = [row(1, 11, 'Thông báo nghỉ lễ'), row(1, 12), row(2, 21, 'Kế hoạch')]
const shortOf = (lines: readonly ReportLine[]) =>
  lines.map(({ documentId, tickedIds }) => [documentId, ...tickedIds])

test.each([
  ['a document that came twice is one line', [[first], [again]], [[1, 11, 12]]],
  ['one of its ticks is enough to keep the line', [[first], [again], [first]], [[1, 12]]],
  ['without any tick the line is removed', [[first], [again], [first], [again]], []],
  [
    'all rows without a tick get one',
    [[again], [first, again, other]],
    [
      [1, 12, 11],
      [2, 21],
    ],
  ],
  ['if all rows have a tick, all are unticked', [[other], [first, again], [first, again]], [[2, 21]]],
])('%s', (_, taps, expected) => {
  expect(shortOf(taps.reduce<readonly ReportLine[]>(withTicks, []))).toEqual(expected)
})

test('moves a line to the place of another one', () => {
  const lines = withTicks([], [row(1, 1), row(2, 2), row(3, 3)])
  const order = (documentId: number, place: number) =>
    withLineAt(lines, documentId, place).map((line) => line.documentId)
  expect(order(1, 2)).toEqual([2, 3, 1])
  expect(order(3, 0)).toEqual([3, 1, 2])
  expect(order(4, 0)).toEqual([1, 2, 3])
})

test.each([
  [' THONG BAO ', [1]],
  ['2', [2]],
  ['', [1, 2]],
])('"%s" finds %j', (text, expected) => {
  expect(linesWith(withTicks([], [first, other]), text).map(({ documentId }) => documentId)).toEqual(expected)
})
