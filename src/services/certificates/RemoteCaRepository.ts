import { ApiClient } from '../../network/ApiClient'
import { Loaded } from '../../state/Loaded'
import { registry } from '../../state/ServiceRegistry'
import { perSession } from '../../state/Session'
import { IdentityOcrData } from './IdentityOcrData'
import { UserCaCertificates } from './UserCaCertificates'

/** The person's certificates. All pages share them, so that a new one appears everywhere at once. */
export const userCertificates = perSession(
  () => new Loaded((signal) => new RemoteCaRepository().getCertificates(signal)),
)

/** Loads the certificates of all authorities. The other calls are about the bank's own authority. */
export class RemoteCaRepository {
  constructor(private readonly client = registry.get(ApiClient)) {}

  async getCertificates(signal?: AbortSignal) {
    const body = { data: { customerInfos: [] } }
    return UserCaCertificates.fromJson(
      await this.client.ask('sign-remote-ca/v1.0/get-certificate-v1', body, { signal }),
    )
  }

  async requestCertificate(holder: CertificateHolder) {
    const { authorizationEmail, authorizationMobileNo, location, personalId, personalName } = holder
    await this.client.ask('sign-remote-ca/v1.0/certificate', {
      authorizationEmail,
      authorizationMobileNo,
      country: 'VN',
      location,
      personalId,
      personalName,
    })
  }

  async updateDefaultCertificate(certificateNumber: string) {
    await this.client.ask('sign-remote-ca/v1.0/update-certificate-default', { certificateNumber })
  }

  /** Reads an identity paper from pictures of its two sides, each in Base64. */
  async ocrImage(images: { readonly frontImage: string; readonly backImage: string }) {
    return IdentityOcrData.fromJson(await this.client.ask('file/v1.0/ocr-image', images, { timeout: 60_000 }))
  }
}

/** The person for whom the certificate is made, in the form that the services expect. */
export interface CertificateHolder {
  readonly authorizationEmail: string
  readonly authorizationMobileNo: string
  readonly location: string
  readonly personalId: string
  readonly personalName: string
}
