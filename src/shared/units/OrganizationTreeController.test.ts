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
let tree: OrganizationTreeController

beforeEach(async () => {
  vi.clearAllMocks()
  readEnv('ROOT_ORGANIZATION_ID=1')
  tree = new OrganizationTreeController(organizations as never)
  await tree.treeOpened()
})

test('each level is asked for once, and only the opened unit changes', async () => {
  const [, neighbour] = tree.state.treeUnits
  for (const id of [2, 22, 2, 22]) expect(await tree.unitOpened(id)).toBe(true)
  await tree.treeOpened()
  expect(organizations.getOrgsByParentIds.mock.calls.map(([ids]) => ids)).toEqual([[], [2], [22]])
  expect(tree.state).toMatchObject({ rootUnit: { sysOrganizationId: 1 }, treeStatus: 'success' })
  expect(tree.state.treeUnits).toEqual([unit(2, [unit(21), unit(22, [unit(221)])]), unit(3)])
  expect(tree.state.treeUnits[1]).toBe(neighbour)
})

test('a unit that the tree does not have leaves it as it is', async () => {
  await tree.unitOpened(2)
  const { treeUnits } = tree.state
  await tree.unitOpened(99)
  expect(tree.state.treeUnits).toBe(treeUnits)
})

test('a failed level keeps the tree and is asked for again', async () => {
  organizations.getOrgsByParentIds.mockRejectedValueOnce(new Error('out of order'))
  expect(await tree.unitOpened(2)).toBe(false)
  expect(tree.state).toMatchObject({ treeStatus: 'failure', treeUnits: [unit(2), unit(3)] })
  // Nobody is told of one that the end of the session cut off.
  organizations.getOrgsByParentIds.mockRejectedValueOnce(new DOMException('', 'AbortError'))
  expect(await tree.unitOpened(2)).toBe(undefined)
  expect(await tree.unitOpened(2)).toBe(true)
  expect(tree.state.treeUnits[0]?.subListOrganization).toHaveLength(2)
})
