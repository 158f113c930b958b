import type { ServicePath } from '../../../network/servicePaths'
import { DeviceKeyRepository } from '../../../services/certificates/DeviceKeyRepository'
import { RemoteCaRepository, userCertificates } from '../../../services/certificates/RemoteCaRepository'
import type { SealInfo } from '../../../services/certificates/SealInfo'
import type { UserCertModel } from '../../../services/certificates/UserCaCertificates'
import type { UserDeviceInfoParams } from '../../../services/device/UserDeviceInfoParams'
import { translate } from '../../../ui_kit/texts/LanguageController'
import { generateKeyAlias, sealAlias } from './keyAliases'

/** Describes what a new key is for. The same dialog makes all keys, and only these values differ. */
export interface Enrolment {
  /** This service checks the one-time password and returns the challenge. */
  readonly passwordPath: ServicePath
  readonly confirmPath: ServicePath
  readonly alias: string
  /** Tells people what the key is for. */
  readonly about: string
  /**
   * Returns the name under which the alias is stored. For a new certificate this is the number in the `reply`, or "" if
   * the reply was lost or has none.
   */
  nameOf(reply: unknown): string
  /** Called after a lost reply. Returns the name if the bank has made the change, or else "". */
  find(signal: AbortSignal): Promise<string>
  /** Whether every try counts towards the limit of five. By default only refused passwords do. */
  readonly countsEveryTry?: boolean
  /** Whether people can request a new password here. Otherwise they have to start again. */
  readonly canResend: boolean
}

/** The key's alias is stored under the certificate's number, which is only known after the certificate was issued. */
export function certificateEnrolment(confirmPath: ServicePath): Enrolment {
  const former = userCertificates().state.value?.intrustCaCertificates
  const isNew = ({ certificateNumber: number }: UserCertModel) =>
    former?.every(({ certificateNumber }) => certificateNumber !== number)
  return {
    passwordPath: 'sign/v1.0/intrust-ca/verify-otp-v1',
    confirmPath,
    alias: generateKeyAlias(),
    about: translate('certificate'),
    nameOf: (reply) => `${Object(reply).certificateSerialNumber ?? ''}`,
    async find(signal) {
      const { intrustCaCertificates } = await new RemoteCaRepository().getCertificates(signal)
      return intrustCaCertificates.find(isNew)?.certificateNumber ?? ''
    },
    canResend: true,
  }
}

export const deviceEnrolment = (
  { certificateNumber, caInfoId }: UserCertModel,
  { deviceFcm }: UserDeviceInfoParams,
): Enrolment => ({
  passwordPath: 'sign/v1.0/intrust-ca/save-device',
  confirmPath: 'sign/v1.0/intrust-ca/confirm-device',
  alias: generateKeyAlias(),
  about: certificateNumber,
  nameOf: () => certificateNumber,
  async find(signal) {
    const groups = await new DeviceKeyRepository().getDevices([caInfoId ?? 0], signal)
    const isThere = groups.some(({ devices }) => devices.some(({ fcmToken }) => fcmToken === deviceFcm))
    return isThere ? certificateNumber : ''
  },
  canResend: true,
})

export function sealEnrolment(
  { sealId, certSerial, certName, devices: former }: SealInfo,
  { deviceFcm: fcmToken, deviceId }: UserDeviceInfoParams,
): Enrolment {
  const alias = sealAlias({ fcmToken, deviceId, certSerial })
  return {
    passwordPath: 'sign/v1.0/viettel-ca/verify-otp',
    confirmPath: 'sign/v1.0/viettel-ca/request-certificate',
    alias,
    about: certName,
    nameOf: () => alias,
    async find(signal) {
      const seals = await new DeviceKeyRepository().getSeals([8], signal)
      const devices = seals.find((seal) => seal.sealId === sealId)?.devices ?? []
      // Earlier registrations of this device don't count, because their keys are lost.
      const formerIds = former.map(({ sealDeviceId }) => sealDeviceId)
      const isThere = devices.some(
        (device) => device.fcmToken === fcmToken && !formerIds.includes(device.sealDeviceId),
      )
      return isThere ? alias : ''
    },
    countsEveryTry: true,
    canResend: false,
  }
}
