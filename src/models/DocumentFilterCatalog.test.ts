import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { DocumentFilterCatalog, DocumentStateOption, GroupOption, UnitOption } from './DocumentFilterCatalog'

beforeEach(() => void vi.useFakeTimers({ now: new Date(2024, 2, 5, 14, 30), toFake: ['Date'] }))
afterEach(() => void vi.useRealTimers())

const everybody = { id: -1, name: 'Tất cả', isDefault: true }

test('an empty catalogue offers everybody and the last 89 days until tomorrow', () => {
  expect(DocumentFilterCatalog.fromJson({})).toMatchObject({
    listPersonInCharge: [everybody],
    listOfficerCharge: [everybody],
    fromDate: '07/12/2023',
    toDate: '06/03/2024',
    keyWord: '',
    importantMark: null,
    areas: [],
  })
  expect(new DocumentFilterCatalog()).toMatchObject({ listPersonInCharge: [], fromDate: '07/12/2023' })
})

test('the assistants are offered in the order of the reply, unless it names the people itself', () => {
  const catalogue = DocumentFilterCatalog.fromJsonString(
    '{"listAssistant":{"12":"A","7":null},"listOfficerCharge":[{"id":3}]}',
  )
  expect(catalogue.listPersonInCharge).toMatchObject([everybody, { id: 12, name: 'A' }, { id: 7, name: '' }])
  expect(catalogue.listOfficerCharge).toMatchObject([{ id: 3, isDefault: false }])
})

test.each([
  ['an assistant without a number', { listAssistant: { x: 'A' } }, 'IdNameOption.id'],
  [
    'a reason without a name',
    { cvPriorityReasonDto: [{ reasonId: 1, priorityId: 2 }] },
    'CvPriorityReason.name',
  ],
])('%s is refused', (_, json, key) => {
  expect(() => DocumentFilterCatalog.fromJson(json)).toThrow(key)
})

test('writing and reading a catalogue loses the receiver places and the units', () => {
  const catalogue = DocumentFilterCatalog.fromJson({
    areas: [{ areaId: 4.7 }],
    listAssistant: { 12: 'A' },
    receiverPlaces: ['Huế'],
    states: [{ currentDataSearch: { keyWord: 'a' } }],
    vhrOrgDTOList: [{ sysOrganizationId: 9, pathName: 'Phòng A', isDefault: true }],
  })
  expect(catalogue.areas[0]?.areaId).toBe(4)
  expect(DocumentFilterCatalog.fromJsonString(catalogue.toJsonText())).toEqual(
    catalogue.with({ receiverPlaces: [], vhrOrgDTOList: [new UnitOption({ isDefault: true })] }),
  )
  expect(Object.keys(catalogue.toJson())).toHaveLength(16)
  expect(catalogue.toJson().vhrOrgDTOList).toEqual([{ orgId: 9, name: 'Phòng A', isDefault: true }])
})

test('a date in another format is written as today', () => {
  const json = new DocumentFilterCatalog({ fromDate: '2023-01-02', toDate: '01/02/2023' }).toJson()
  expect(json).toMatchObject({ fromDate: '05/03/2024', toDate: '01/02/2023' })
})

test('options have defaults of their own', () => {
  expect(DocumentStateOption.fromJson({}).states).toEqual([-1])
  expect(GroupOption.fromJson({}).toJson()).toEqual({ id: null, name: null, isDefault: null })
})
