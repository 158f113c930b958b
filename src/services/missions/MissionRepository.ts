import { parseInOrder } from '../../models/parseInOrder'
import { ApiClient } from '../../network/ApiClient'
import { registry } from '../../state/ServiceRegistry'
import { MissionCatalog } from './MissionCatalog'

export class MissionRepository {
  constructor(private readonly client = registry.get(ApiClient)) {}

  async getListFilter(signal?: AbortSignal) {
    return MissionCatalog.fromJson(
      await this.client.ask('mission/v1.0/list-mission/filter', '""', { parse: parseInOrder, signal }),
    )
  }
}
