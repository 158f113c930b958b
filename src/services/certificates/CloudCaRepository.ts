import { child, int, list, omitted, optional, record, required, text } from '../../models/record'
import { ApiClient } from '../../network/ApiClient'
import type { SignErrorDataMessage } from '../../network/envelopes'
import { registry } from '../../state/ServiceRegistry'
import { perSession } from '../../state/Session'
import { explanationOf } from '../sign/explanationOf'

/** Calls about Viettel Cloud CA: signatures, and the devices on which people confirm them. */
export class CloudCaRepository {
  constructor(private readonly client = registry.get(ApiClient)) {}

  /** Makes the bank load the certificate of this identity number again. */
  async refreshCertificate(userId: string) {
    await this.client.ask('sign-vt-cloud-ca/v1.0/certificate', { userId })
  }

  // ---- devices ----

  /** Sends a one-time password to the owner of the account. Returns its type and the phone number. */
  async requestOtp(userId: string) {
    const reply = CloudCaAuthResponse.fromJson(
      await this.client.ask('sign-vt-cloud-ca/v1.0/request-otp', { userId }),
    )
    return reply.otpInfo[0] ?? new OtpInfo()
  }

  /** Returns a token for the calls of `RemoteCaChannel`. */
  async verifyOtp({ userId, otp, otpType }: { userId: string; otp: string; otpType: string }) {
    const body = { userId, otp, otpType }
    return CloudCaAccessToken.fromJson(await this.client.ask('sign-vt-cloud-ca/v1.0/verify-otp', body))
  }

  async saveDevice({ userId, deviceIdVT, deviceIdOrsa, deviceName }: SavedDevice) {
    const body = { userId, deviceIdVT, deviceIdOrsa, deviceName }
    await this.client.ask('sign-vt-cloud-ca/v1.0/registered-device', body)
  }

  async requestRemoveDevice(deviceIdVT: string) {
    await this.client.ask('sign-vt-cloud-ca/v1.0/request-remove-device', { deviceIdVT })
  }

  async removeDevice(deviceIdVT: string) {
    await this.client.ask('sign-vt-cloud-ca/v1.0/remove-registered-device', { deviceIdVT })
  }

  // ---- signatures ----

  /** Returns the token of this session, or a new one if it expires within a minute. */
  async getAccessToken(signal?: AbortSignal) {
    const kept = keptToken()
    if (kept.token && kept.endsAt - Date.now() > 60_000) return kept.token
    const reply = await this.client.ask('sign-vt-cloud-ca/v1.0/get-access-token', {}, { signal })
    const { accessToken, expiresIn } = CloudCaAccessToken.fromJson(reply)
    Object.assign(kept, { token: accessToken, endsAt: Date.now() + expiresIn * 1000 })
    return accessToken
  }

  /** Returns the signatures that the person can confirm on this device. */
  async getPendingSign(textId: number, signal?: AbortSignal) {
    return CloudCaSignRequest.listFromJson(
      await this.client.ask('sign-vt-cloud-ca/v1.0/get-pending-sign', { textId }, { signal }),
    )
  }

  /** Returns how far a signature is. The `errorCode` "0" means signed, "37" and "38" mean still waiting. */
  async getSignResult(signature: DeviceRegisterRequest, signal?: AbortSignal): Promise<SignErrorDataMessage> {
    const path = 'sign-vt-cloud-ca/v1.0/result-sign'
    const reply = await this.client.post(path, signature, { signal, timeout: 10_000 })
    const said = explanationOf(reply)
    // The reply contains no result: "000" only means that the call itself has succeeded.
    if (!said.errorCode || said.errorCode === '000') throw new Error('No result', { cause: reply })
    return said
  }
}

const keptToken = perSession(() => ({ token: '', endsAt: 0 }))

class OtpInfo extends record('OtpInfo', { otpType: text(), sentTo: text() }) {}

class CloudCaAuthResponse extends record('CloudCaAuthResponse', { otpInfo: list(child(OtpInfo)) }) {}

class CloudCaAccessToken extends record('CloudCaAccessToken', {
  accessToken: required(text()),
  /** In seconds. Some services send it as a text. */
  expiresIn: { ...int(), read: (value) => Number.parseInt(`${value}`, 10) },
}) {}

export class CloudCaSignRequest extends record('CloudCaSignRequest', {
  request: text(),
  transactionId: text(),
  hashAlgorithm: text(),
  title: text(),
  /** The id of the text, or the `signId` if several texts are signed together. */
  textId: text(),
}) {}

/** Identifies a signature whose result isn't known yet. */
export class DeviceRegisterRequest extends record('DeviceRegisterRequest', {
  personalId: omitted(optional(text())),
  userId: omitted(optional(text())),
  otp: omitted(optional(text())),
  otpType: omitted(optional(text())),
  deviceIdVT: omitted(optional(text())),
  deviceIdOrsa: omitted(optional(text())),
  deviceName: omitted(optional(text())),
  transactionId: omitted(optional(text())),
  textId: omitted(optional(int())),
  signId: omitted(optional(text())),
}) {}

interface SavedDevice {
  readonly userId: string
  readonly deviceIdVT: string
  readonly deviceIdOrsa: string
  readonly deviceName: string
}
