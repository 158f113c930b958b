import { expect, test } from 'vitest'
import { DocumentFilterCatalog } from '../../models/DocumentFilterCatalog'
import { UserInfo } from '../../models/UserInfo'
import { DocumentStatusFilter } from '../../services/documents/DocumentStatusFilter'
import { type ChoiceRow, filterRowsOf, optionsOf } from './filterRows'

const everywhere = ['readStatusId', 'areaId', 'priorityId', 'securityId', 'documentFormId', 'releasingUnit']
const ofSender = ['sender', 'processStatusId', 'signer']
const ofFollowed = ['importance', 'typeTransfer', 'unitReceiver', 'textGroupId', 'organGroupId']

test.each([
  [1, 'phone', ofSender],
  [1, 'tablet', ofSender],
  [2, 'phone', ['opinionGiven']],
  [3, 'tablet', []],
  [7, 'phone', [...ofSender, ...ofFollowed, 'statusDocumentWeb', 'autoKeyword', 'documentReassigned']],
  [7, 'tablet', ['sender', 'processStatusId', ...ofFollowed, 'statusDocumentWeb', 'autoKeyword']],
] as const)('tab %i offers on the %s what it can search', (tab, layout, more) => {
  const fields = filterRowsOf(tab, layout).map(({ field }) => field)
  expect(fields).toEqual(expect.arrayContaining([...everywhere, 'documentKind', ...more]))
  expect(fields.includes('signer')).toBe(more.some((field) => field === 'signer'))
  expect(fields.includes('opinionGiven')).toBe(tab === 2)
})

const optionsFor = (field: string, sources: { catalog?: object; user?: object }) => {
  const row = filterRowsOf(7, 'phone').find((each) => each.field === field) as ChoiceRow
  return optionsOf(row, {
    statusFilter: new DocumentStatusFilter(),
    catalog: DocumentFilterCatalog.fromJson(sources.catalog ?? {}),
    user: UserInfo.fromJson(sources.user ?? {}),
  }).map(({ id, label }) => `${id} ${label}`)
}

test('every choice has one option for all, and 0 is another one', () => {
  const areas = [
    { areaId: -1, name: 'Tất cả lĩnh vực' },
    { areaId: 3, name: 'Nhân sự' },
  ]
  expect(optionsFor('areaId', { catalog: { areas } })).toEqual(['-1 Tất cả lĩnh vực', '3 Nhân sự'])
  expect(optionsFor('textGroupId', { catalog: { textGroups: [{}] } })).toEqual(['-1 Tất cả', '0 '])
  expect(optionsFor('autoKeyword', {})).toContain('0 Thủ công')
})

test('the units are those where the person is a clerk or leads, each once', () => {
  const role = (code: string, sysOrganizationId: number) => ({
    sysRole: { code },
    sysOrganization: { sysOrganizationId, pathName: `Phòng ${sysOrganizationId}` },
  })
  const userRoles = [role('VT', 201), role('lddv', 201), role('NV', 302), role('vt', 301)]
  expect(optionsFor('unitReceiver', { user: { userRoles } })).toEqual([
    '-1 Tất cả',
    '201 Phòng 201',
    '301 Phòng 301',
  ])
})
