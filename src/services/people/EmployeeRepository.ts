import type { PageRequest } from '../../models/paging'
import { ApiClient } from '../../network/ApiClient'
import { registry } from '../../state/ServiceRegistry'
import { SearchEmplParams, StaffContactPage } from './StaffContact'

export class EmployeeRepository {
  constructor(private readonly client = registry.get(ApiClient)) {}

  /** Staff whose name, user name or mail holds the keyword, in these units and all below them. */
  async searchEmployees(
    keyword: string,
    { page, size }: PageRequest,
    { orgPaths = null, signal }: { orgPaths?: readonly string[] | null; signal?: AbortSignal } = {},
  ): Promise<StaffContactPage> {
    const body = new SearchEmplParams({ keyword, orgPaths })
    const options = { query: { page, size }, signal, failure: 'Error' }
    return StaffContactPage.fromJson(await this.client.ask('search/v1.0/emp-search', body, options))
  }
}
