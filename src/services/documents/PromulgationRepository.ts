import { ApiClient } from '../../network/ApiClient'
import { registry } from '../../state/ServiceRegistry'
import { DocumentBook, PromulgateInfo } from './PromulgateInfo'

/** How a signed text becomes a document. */
export class PromulgationRepository {
  constructor(private readonly client = registry.get(ApiClient)) {}

  /** What the service proposes; null where it refuses to. */
  async getPromulgateInfo(textId: number, signal?: AbortSignal) {
    const reply = await this.client.post('text/v1.0/promulgate-info', { textId }, { signal })
    return reply.isSuccess ? PromulgateInfo.fromJson(reply.decodedData()) : null
  }

  /** None where the service refuses. */
  async getDocumentBook(signal?: AbortSignal): Promise<readonly DocumentBook[]> {
    const reply = await this.client.post('document/v1.0/get-document-book', '""', { signal })
    return reply.isSuccess ? DocumentBook.listFromJson(reply.decodedData() ?? []) : []
  }

  /** The next number of a unit for documents of a security type. The service writes it as a text. */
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
