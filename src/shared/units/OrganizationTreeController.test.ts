import { beforeEach, expect, test, vi } from 'vitest'
import { SysOrganization } from '../../models/UserInfo'
import { readEnv } from '../../platform/configuration'
import { OrganizationTreeController } from './OrganizationTreeController'

const unit = (sysOrganizationId: number, below: readonly SysOrganization[] = []) =>
  new SysOrganization({ sysOrganizationId, subListOrganization: below })

const levels: Record<string, SysOrganization[]> = {
  '': [unit(2), unit(3)],
  2: [unit(21), unit(22)],
  22: [unit(221)],
}
const organizations = {
  findOrgsByIds: vi.fn(async (ids: readonly number[]) => ids.map((id) => unit(id))),
  getOrgsByParentIds: vi.fn(async (ids: readonly number[]) => levels[ids.join()] ?? []),
  allOrgs: vi.fn(async () => [unit(7)]),
}
let bank: OrganizationTreeController
const shownUnits = () => bank.tree.state.value?.units

beforeEach(async () => {
  vi.clearAllMocks()
  readEnv('ROOT_ORGANIZATION_ID=1')
  bank = new OrganizationTreeController(organizations as never)
  await bank.tree.show()
})

test('each level is loaded once, and only the opened unit changes', async () => {
  const neighbour = shownUnits()?.[1]
  for (const id of [2, 22, 2, 22]) expect(await bank.unitOpened(id)).toBe(true)
  await bank.tree.show()
  expect(organizations.getOrgsByParentIds.mock.calls.map(([ids]) => ids)).toEqual([[], [2], [22]])
  expect(bank.tree.state.value?.root?.sysOrganizationId).toBe(1)
  expect(shownUnits()).toEqual([unit(2, [unit(21), unit(22, [unit(221)])]), unit(3)])
  expect(shownUnits()?.[1]).toBe(neighbour)
})

test('opening a unit that the tree does not have changes nothing', async () => {
  await bank.unitOpened(2)
  const before = shownUnits()
  await bank.unitOpened(99)
  expect(shownUnits()).toBe(before)
})

test('if a level can not be loaded, the tree stays, and the level is loaded again next time', async () => {
  organizations.getOrgsByParentIds.mockRejectedValueOnce(new Error('out of order'))
  await expect(bank.unitOpened(2)).rejects.toThrow('out of order')
  expect(shownUnits()).toEqual([unit(2), unit(3)])
  // A load that was cancelled by the end of the session isn't an error.
  organizations.getOrgsByParentIds.mockRejectedValueOnce(new DOMException('', 'AbortError'))
  expect(await bank.unitOpened(2)).toBe(undefined)
  expect(await bank.unitOpened(2)).toBe(true)
  expect(shownUnits()?.[0]?.subListOrganization).toHaveLength(2)
})
