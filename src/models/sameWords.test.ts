import { expect, test } from 'vitest'
import { sameWords } from './sameWords'

test.each([
  ['spaces', ' Đồng ý\r\n chi ', 'Đồng ý\nchi', true],
  ['other lines', 'Đồng ý chi', 'Đồng ý\nchi', false],
  ['accents', 'Đồng ý'.normalize('NFD'), 'Đồng ý', true],
  ['other words', 'Đồng ý', 'Không đồng ý', false],
  ['a form', { title: 'Họp  tuần', ids: [7] }, { title: 'Họp tuần', ids: [7] }, true],
  ['another day', { day: new Date(1) }, { day: new Date(2) }, false],
])('compares what a service has stored with what was written: %s', (_, kept, written, isSame) => {
  expect(sameWords(kept, written)).toBe(isSame)
})
