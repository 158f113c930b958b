import { ApiClient } from '../../network/ApiClient'
import { unlessRefused } from '../../network/unlessRefused'
import { registry } from '../../state/ServiceRegistry'
import { DocumentBook, PromulgateInfo } from './PromulgateInfo'

/** Promulgates signed texts, which makes them documents. */
export class PromulgationRepository {
  constructor(private readonly client = registry.get(ApiClient)) {}

  /** Returns the values that the service proposes. Null if it refuses. */
  async getPromulgateInfo(textId: number, signal?: AbortSignal) {
    const asked = this.client.ask('text/v1.0/promulgate-info', { textId }, { signal })
    const proposed = await unlessRefused(asked, null)
    return proposed === null ? null : PromulgateInfo.fromJson(proposed)
  }

  /** Returns no books if the service refuses. */
  async getDocumentBook(signal?: AbortSignal): Promise<readonly DocumentBook[]> {
    const asked = this.client.ask('document/v1.0/get-document-book', '""', { signal })
    return DocumentBook.listFromJson((await unlessRefused(asked, [])) ?? [])
  }

  /** Returns the next register number of a unit for documents of this security type, as a string. */
  async getRegisterNumber(orgId: number, securityType: number, signal?: AbortSignal) {
    const body = { orgId, securityType }
    const number = await this.client.ask('document/v1.0/get-register-number', body, { signal })
    if (typeof number !== 'string' || !/^\d+$/.test(number)) throw new Error('error get')
    return number
  }

  async promulgateManual(promulgation: PromulgateInfo) {
    await this.client.ask('document/v1.0/promulgate-manual', promulgation)
  }

  async rejectPromulgate(textId: number, reasonReject: string) {
    await this.client.ask('document/v1.0/reject-promulgate', { textId, reasonReject })
  }
}
