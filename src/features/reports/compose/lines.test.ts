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
  ['one document that came twice is one line', [[first], [again]], [[1, 11, 12]]],
  ['its line stays with the other tick', [[first], [again], [first]], [[1, 12]]],
  ['and goes with the last one', [[first], [again], [first], [again]], []],
  [
    'all that have no tick yet get one',
    [[again], [first, again, other]],
    [
      [1, 12, 11],
      [2, 21],
    ],
  ],
  ['when each has one all are taken away', [[other], [first, again], [first, again]], [[2, 21]]],
])('%s', (_, taps, expected) => {
  expect(shortOf(taps.reduce<readonly ReportLine[]>(withTicks, []))).toEqual(expected)
})

test('a line moves to the place of another', () => {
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
