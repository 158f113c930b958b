import { ApiClient } from '../../network/ApiClient'
import { registry } from '../../state/ServiceRegistry'
import { UserCaCertificates } from './UserCaCertificates'

export class RemoteCaRepository {
  constructor(private readonly client = registry.get(ApiClient)) {}

  /** All certificates of the signed-in person. */
  async getCertificates(signal?: AbortSignal) {
    const body = { data: { customerInfos: [] } }
    return UserCaCertificates.fromJson(
      await this.client.ask('sign-remote-ca/v1.0/get-certificate-v1', body, { signal }),
    )
  }
}
