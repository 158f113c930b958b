import { afterEach, expect, test, vi } from 'vitest'
import { DigitalSignModel } from './DigitalSignModel'
import { emptyFilter, isFiltered, type SignListSearch, signListRequest } from './signListRequest'

afterEach(() => vi.useRealTimers())

const search = (tabId: number, state: number, filter = {}): SignListSearch => ({
  tabId,
  states: [state],
  mediaType: 5,
  keyword: '',
  filter: { ...emptyFilter, ...filter },
})
const approval = 'sign/v1.0/home/list-approval-sign'

test.each([
  [0, 1, 'sign/v1.0/home/list-submit-sign', { comingSoonType: null }],
  [1, -99, `${approval}/coming-soon`, { comingSoonType: 0, assistantIdV1: null }],
  [1, 20, approval, { assistantIdV1: 57, importantMark: null }],
  [2, -99, 'sign/v1.0/home/list-promulgate-sign', { comingSoonType: 0 }],
  [3, -99, `${approval}/coming-soon`, { comingSoonType: 1, importantMark: null, assistantIdV1: null }],
  [3, 30, approval, { comingSoonType: null, importantMark: 0, assistantIdV1: null }],
  [3, 92, approval, { importantMark: 0, assistantIdV1: 57 }],
  [5, 0, 'sign/v1.0/home/list-flash-sign', { priorities: [-1] }],
  [6, 10, 'sign/v1.0/home/list-assistant-review', { priorities: [], assistantIdV1: null }],
])('tab %i asks for state %i at %s', (tabId, state, path, body) => {
  const request = signListRequest(search(tabId, state, { importantMark: 0, personId: 57 }))
  expect(request).toMatchObject({ path, body })
})

test('the default days depend on the present day', () => {
  vi.useFakeTimers({ now: new Date('2024-03-01T12:00') })
  const { body } = signListRequest(search(1, -10, { areaId: 4, typeId: 2, priorityId: 3 }))
  expect(body).toMatchObject({ fromDate: '2023-12-03', toDate: '2024-03-02' })
  expect(body).toMatchObject({ areaIds: [4], typeIds: [2], priorities: [3] })
})

test.each([
  ['nothing', search(3, 10), false],
  ['a keyword', { ...search(3, 10), keyword: 'abc' }, false],
  ['a priority', search(1, -10, { priorityId: 1 }), true],
  ['other days', search(1, -10, { fromDate: new Date(2024, 0, 1) }), true],
  ['the importance, on a list that uses it', search(3, 10, { importantMark: 0 }), true],
  ['the importance, on a list that does not use it', search(3, -99, { importantMark: 0 }), false],
  ['a person, on a list that does not use it', search(3, 93, { personId: 57 }), false],
])('a list shows whether it is filtered, with %s', (_, asked, isLit) => {
  expect(isFiltered(asked)).toBe(isLit)
})

test('a text may lack most of its keys, but not the ids of its people', () => {
  const text = DigitalSignModel.fromJson({ textId: 7, statusRequestAdd: 2.0 })
  expect(text).toMatchObject({ statusRequestAdd: 2, isOldLeader: false, pic: [], remainingTime: null })
  expect(() => DigitalSignModel.fromJson({ pic: [{ nameProcess: 'An' }] })).toThrow('Pic.ids')
})
