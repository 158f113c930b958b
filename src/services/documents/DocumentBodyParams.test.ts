import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { DocumentBodyParams } from './DocumentBodyParams'

beforeEach(() => void vi.useFakeTimers({ now: new Date(2026, 2, 10, 0, 30) }))
afterEach(() => void vi.useRealTimers())

const usual = new DocumentBodyParams({
  statusDocument: [1],
  statusProcessing: [-1],
  fromDate: '2025-12-12',
  toDate: '2026-03-11',
})

// A filter only makes a difference on the tabs that have it.
test.each([
  ['areaId', 3, [1, 2, 3, 6, 7]],
  ['arrive', 0, [1, 2, 3, 6, 7]],
  ['signer', 'Đinh Quang Hùng', [1, 6, 7]],
  ['senderId', 1005, [1, 6, 7]],
  ['opinionPromulgate', 2, [2]],
  ['unitId', 301, [7]],
  ['autoKeyword', 0, [7]],
  ['signer', '  ', []],
  ['orgPublic', ' ', []],
  ['status', -1, []],
  ['groupDocumentId', 501, []],
] as const)('%s: %s makes a difference on the tabs %j', (filter, value, tabs) => {
  const isCounted = (tab: number) => {
    const plain = usual.with({ statusDocument: [tab] })
    const filtered = plain.with({ [filter]: value })
    expect(filtered.isDefaultSearch).toBe(plain.sameSearch(filtered))
    return !plain.sameSearch(filtered)
  }
  expect([1, 2, 3, 5, 6, 7].filter(isCounted)).toEqual(tabs.length > 3 ? [1, 2, 3, 5, 6, 7] : tabs)
})

test.each([{ keyword: 'a' }, { statusProcessing: [0] }, { statusProcessing: [] }, { toDate: '2026-03-10' }])(
  '%j differs from the default search',
  (changes) => {
    expect(usual.isDefaultSearch).toBe(true)
    expect(usual.with(changes).isDefaultSearch).toBe(false)
    expect(usual.with(changes).sameSearch(usual)).toBe(false)
  },
)
