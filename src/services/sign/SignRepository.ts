import { DocumentFilterCatalog } from '../../models/DocumentFilterCatalog'
import { PeopleInCharge, PicListRequest } from '../../models/PeopleInCharge'
import { parseInOrder } from '../../models/parseInOrder'
import { ApiClient } from '../../network/ApiClient'
import { registry } from '../../state/ServiceRegistry'

export class SignRepository {
  constructor(private readonly client = registry.get(ApiClient)) {}

  /** What the filter of a list offers. The document lists ask with `web` for kind 6, the signing lists for 0. */
  async filterTexts(
    kind: number,
    { web = false, signal }: { web?: boolean; signal?: AbortSignal } = {},
  ): Promise<DocumentFilterCatalog> {
    const path = web ? 'text/v1.0/web/text/filter' : 'sign/v1.0/text/filter'
    return DocumentFilterCatalog.fromJson(
      await this.client.ask(path, `${kind}`, { parse: parseInOrder, signal }),
    )
  }

  /** Who is in charge of these documents, under titles. */
  async getPicList(ids: readonly number[], type: number, signal?: AbortSignal) {
    const body = new PicListRequest({ type, ids })
    return PeopleInCharge.listFromJson(await this.client.ask('text/v1.0/pic-list', body, { signal }))
  }
}
