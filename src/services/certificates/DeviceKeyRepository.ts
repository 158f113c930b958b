import { type PageRequest, pageOf } from '../../models/paging'
import { ApiClient } from '../../network/ApiClient'
import type { ServicePath } from '../../network/servicePaths'
import { unlessRefused } from '../../network/unlessRefused'
import { registry } from '../../state/ServiceRegistry'
import type { DescribedDevice } from './describedDevice'
import { RegisteredDevices } from './RegisteredDevices'
import type { CertificateHolder } from './RemoteCaRepository'
import { SealInfo } from './SealInfo'
import { SignChallenge } from './SignChallenge'

/** Calls about certificates of Intrust and the organisation's seals. Each device uses them with a key of its own. */
export class DeviceKeyRepository {
  constructor(private readonly client = registry.get(ApiClient)) {}

  // ---- a key for this device: the bank sends a one-time password, then a challenge, which the new key signs ----

  /** Registers a person whose papers Intrust already has. */
  async activateCertificate(request: CertificateActivation) {
    await this.client.ask('sign/v1.0/intrust-ca/register-v2', request)
  }

  async registerPaper(request: PaperRegistration) {
    await this.client.ask('sign/v1.0/intrust-ca/register-v1', request, { timeout: 60_000 })
  }

  async registerDevice(caInfoId: number | null, deviceInfo: DescribedDevice) {
    await this.client.ask('sign/v1.0/intrust-ca/register-device', { sealId: null, caInfoId, deviceInfo })
  }

  async registerSealDevice(sealId: number | null, deviceInfo: DescribedDevice) {
    await this.client.ask('sign/v1.0/viettel-ca/register', { sealId, caInfoId: null, deviceInfo })
  }

  async resendPassword() {
    await this.client.ask('sign/v1.0/intrust-ca/resend-otp')
  }

  /** Sends the one-time password. Returns the challenge that the new key has to sign. */
  async checkPassword(path: ServicePath, password: { readonly otp: string; readonly publicKey: string }) {
    return `${(await this.client.ask(path, password, { parse: (text) => text })) ?? ''}`
  }

  /** Returns what the service says about the certificate. */
  confirmKey(path: ServicePath, challengeResponse: string) {
    return this.client.ask(path, { challengeResponse })
  }

  // ---- registered devices and seals ----

  /** Returns the devices of these certificates. Without ids it returns those of all certificates. */
  async getDevices(caInfoIds: readonly number[], signal?: AbortSignal) {
    const body = { isGetAll: Number(caInfoIds.length === 0), caInfoIds }
    return RegisteredDevices.listFromJson(
      await this.client.ask('sign/v1.0/intrust-ca/list-device', body, { signal }),
    )
  }

  async deleteDevice(id: number) {
    await this.client.ask('sign/v1.0/intrust-ca/delete-device', `${id}`)
  }

  /** Returns no seals if the service refuses. */
  async getSeals(status: readonly number[], signal?: AbortSignal) {
    const body = { status, deviceId: '' }
    const asked = this.client.ask('sign/v1.0/viettel-ca/get-cert-by-status', body, { signal })
    return SealInfo.listFromJson(await unlessRefused(asked, []))
  }

  // ---- requests to sign or seal something ----

  async getRequests({ page, size }: PageRequest, status: number, signal?: AbortSignal) {
    const options = { query: { page, size }, signal }
    return pageOf(SignChallenge, await this.client.ask('sign/v1.0/notification-list', { status }, options))
  }

  async answerRequest(path: ServicePath, answer: RequestAnswer) {
    await this.client.ask(path, answer)
  }
}

/** Write the properties in this order, as the service expects them. */
interface CertificateActivation {
  readonly organizationId: string
  readonly personalId: string
  readonly authorizationEmail: string
  readonly personalName: string
  readonly idPaperType: string
  readonly authorizationMobileNo: string
  readonly deviceInfo: DescribedDevice
}

export interface PaperRegistration extends CertificateHolder {
  readonly country: 'VN'
  readonly idPaperType: string
  readonly sex: 'MALE' | 'FEMALE'
  /** "05/03/1990". `issuedDateId` and `expiredDateId` have the same form. */
  readonly birthDay: string
  readonly issuedDateId: string
  readonly expiredDateId: string
  readonly deviceInfo: DescribedDevice
  readonly ecmRequest: { readonly fileContents: readonly PaperPicture[] }
}

export interface PaperPicture {
  readonly fileBase64: string
  readonly fileType: string
  readonly customerIdentifyNumber: string
  readonly fileName: string
}

interface RequestAnswer {
  readonly traceId: string
  /** The signed challenge. For a rejection it is the challenge itself. */
  readonly challengeResponse: string
  /** 1 confirms, 0 rejects. */
  readonly status: number
  readonly deviceId?: string
}
