import { ContentPage, PageRequest } from '../../models/paging'
import { SysOrganization } from '../../models/UserInfo'
import { ApiClient } from '../../network/ApiClient'
import { Prefs } from '../../platform/Prefs'
import { registry } from '../../state/ServiceRegistry'

export class OrganizationRepository {
  constructor(private readonly client = registry.get(ApiClient)) {}

  async searchOrgsByName(name: string, { page, signal }: { page?: PageRequest; signal?: AbortSignal } = {}) {
    const query = page && { page: page.page, size: page.size }
    return ContentPage.fromJson(
      await this.client.ask('vhr-org/v1.0/search-by-name', { name }, { query, signal }),
    )
  }

  /**
   * Returns the units directly below the units with these ids. Without ids, it returns those directly below the root.
   */
  async getOrgsByParentIds(ids: readonly number[], signal?: AbortSignal) {
    return SysOrganization.listFromJson(
      await this.client.ask('vhr-org/v1.0/by-parent-org-ids', { ids }, { signal }),
    )
  }

  async findOrgsByIds(ids: readonly number[], signal?: AbortSignal) {
    const found = await this.client.ask('/vhr-org/v1.0/find-by-ids', ids, { query: { ids, id: ids }, signal })
    return SysOrganization.listFromJson(found ?? [])
  }

  /**
   * Returns all units, so that searching them needs no call. They load at the sign-in, and are kept until the sign-out.
   */
  async allOrgs(signal?: AbortSignal): Promise<readonly SysOrganization[]> {
    const kept = await Prefs.getCachedList('listSearchOrganization')
    if (kept) return SysOrganization.listFromJson(JSON.parse(kept))
    const units: SysOrganization[] = []
    for (let page = 0, isLast = false; !isLast; page++) {
      const found = await this.searchOrgsByName('', { page: new PageRequest({ page, size: 2000 }), signal })
      units.push(...found.content)
      isLast = found.last === true || page + 1 >= (found.totalPages ?? 0)
    }
    await Prefs.setCachedList('listSearchOrganization', JSON.stringify(units))
    return units
  }
}
