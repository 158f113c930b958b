import type { PageRequest } from '../../models/paging'
import { UserInfo, UserRole } from '../../models/UserInfo'
import { ApiClient } from '../../network/ApiClient'
import { registry } from '../../state/ServiceRegistry'
import { SearchEmplParams, StaffContactPage } from './StaffContact'

export class EmployeeRepository {
  constructor(private readonly client = registry.get(ApiClient)) {}

  /** Finds staff by a part of their name, user name or mail address, in these units and all below them. */
  async searchEmployees(
    keyword: string,
    { page, size }: PageRequest,
    { orgPaths = null, signal }: { orgPaths?: readonly string[] | null; signal?: AbortSignal } = {},
  ): Promise<StaffContactPage> {
    const body = new SearchEmplParams({ keyword, orgPaths })
    const options = { query: { page, size }, signal, failure: 'Error' }
    return StaffContactPage.fromJson(await this.client.ask('search/v1.0/emp-search', body, options))
  }

  /** Returns the managers of a unit, each with the role that makes them a manager. */
  async getManagers(sysOrganizationId: number, signal?: AbortSignal) {
    const body = { sysOrgIds: [sysOrganizationId], isDefaultRole: true }
    return UserRole.listFromJson(await this.client.ask('user/v1.0/managers', body, { signal }))
  }

  /**
   * Returns the people with these `employeeId`s, in the same order. Those whom the service doesn't know are left out.
   */
  async getUsers(employeeIds: readonly number[], signal?: AbortSignal): Promise<readonly UserInfo[]> {
    if (employeeIds.length === 0) return []
    // The service returns an object with one person for each id.
    const found = (await this.client.ask('user/v1.0/users', employeeIds, { signal })) ?? {}
    const users = UserInfo.listFromJson(Object.values(found))
    return employeeIds.flatMap((id) => users.find(({ employeeId }) => id > 0 && employeeId === id) ?? [])
  }

  /** Whether the person is a manager. The error code of the reply doesn't matter. */
  async checkManager(staffId: number) {
    return (await this.client.post('user/v1.0/check-manager', `${staffId}`)).data === '1'
  }
}
