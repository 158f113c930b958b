import 'fake-indexeddb/auto'
import { expect, test, vi } from 'vitest'
import { SysOrganization } from '../../models/UserInfo'
import { OrganizationRepository } from './OrganizationRepository'

test('all units are loaded page by page, and only once', async () => {
  const unit = (sysOrganizationId: number) => new SysOrganization({ sysOrganizationId })
  const ask = vi.fn(async (_path: string, _body: unknown, { query }: { query: { page: number } }) => ({
    content: [unit(query.page).toJson()],
    totalPages: 3,
    last: query.page === 2,
  }))
  const organizations = new OrganizationRepository({ ask } as never)
  expect(await organizations.allOrgs()).toEqual([unit(0), unit(1), unit(2)])
  expect(await organizations.allOrgs()).toEqual([unit(0), unit(1), unit(2)])
  expect(ask).toHaveBeenCalledTimes(3)
})
