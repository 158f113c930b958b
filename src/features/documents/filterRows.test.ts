import { expect, test } from 'vitest'
import { DocumentFilterCatalog } from '../../models/DocumentFilterCatalog'
import { UserInfo } from '../../models/UserInfo'
import { DocumentStatusFilter } from '../../services/documents/DocumentStatusFilter'
import type { Layout } from '../../ui_kit/look/layout'
import { filterRowsOf } from './filterRows'

const rowsOf = (tab: number, layout: Layout, { catalog = {}, user = {} } = {}) =>
  filterRowsOf(tab, layout, {
    statusFilter: new DocumentStatusFilter(),
    catalog: DocumentFilterCatalog.fromJson(catalog),
    user: UserInfo.fromJson(user),
  })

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
] as const)('tab %i on a %s has the filters that it can search with', (tab, layout, more) => {
  const fields = rowsOf(tab, layout).flatMap((row) => (row.kind === 'days' ? [] : [row.key]))
  expect(fields).toEqual(expect.arrayContaining([...everywhere, 'documentKind', ...more]))
  expect(fields.includes('signer')).toBe(more.some((field) => field === 'signer'))
  expect(fields.includes('opinionGiven')).toBe(tab === 2)
})

const optionsFor = (field: string, sources: { catalog?: object; user?: object }) =>
  rowsOf(7, 'phone', sources).flatMap((row) =>
    'options' in row && row.key === field && typeof row.options !== 'function'
      ? row.options.map(({ id, label }) => `${id} ${label}`)
      : [],
  )

test('options keep the order of the catalogue, and 0 is a valid id', () => {
  const areas = [
    { areaId: -1, name: 'Tất cả lĩnh vực' },
    { areaId: 3, name: 'Tín dụng' },
    { areaId: 2, name: 'Nhân sự' },
  ]
  expect(optionsFor('areaId', { catalog: { areas } })).toEqual([
    '-1 Tất cả lĩnh vực',
    '3 Tín dụng',
    '2 Nhân sự',
  ])
  expect(optionsFor('textGroupId', { catalog: { textGroups: [{}] } })).toEqual(['0 '])
  expect(optionsFor('documentReassigned', {})).toEqual(['1 Có', '0 Không'])
})

test('the units are those where the person is a clerk or a leader, each listed once', () => {
  const role = (code: string, sysOrganizationId: number) => ({
    sysRole: { code },
    sysOrganization: { sysOrganizationId, pathName: `Phòng ${sysOrganizationId}` },
  })
  const userRoles = [role('VT', 201), role('lddv', 201), role('NV', 302), role('vt', 301)]
  expect(optionsFor('unitReceiver', { user: { userRoles } })).toEqual(['201 Phòng 201', '301 Phòng 301'])
})
