import { SessionStore } from '../state/Session'
import { ServiceClient } from './ServiceClient'
import { serviceAddress } from './servicePaths'

/**
 * Calls the service of Parley, the sibling product. It needs only the bearer token, and answers without an envelope.
 */
export class ParleyApiClient extends ServiceClient {
  async post(path: string, { signal }: { signal?: AbortSignal } = {}): Promise<unknown> {
    const address = serviceAddress('BASE_URL_PARLEY', path)
    return JSON.parse((await this.call(SessionStore.current, address, { signal })).text)
  }
}
