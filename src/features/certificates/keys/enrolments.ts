import type { ServicePath } from '../../../network/servicePaths'
import { DeviceKeyRepository } from '../../../services/certificates/DeviceKeyRepository'
import { RemoteCaRepository, userCertificates } from '../../../services/certificates/RemoteCaRepository'
import type { SealInfo } from '../../../services/certificates/SealInfo'
import type { UserCertModel } from '../../../services/certificates/UserCaCertificates'
import type { UserDeviceInfoParams } from '../../../services/device/UserDeviceInfoParams'
import { translate } from '../../../ui_kit/texts/LanguageController'
import { generateKeyAlias, sealAlias } from './keyAliases'

/** What a device gets a key for. One dialog does it for all; they differ in this. */
export interface Enrolment {
  /** Checks the one-time password, and gives the challenge. */
  readonly passwordPath: ServicePath
  readonly confirmPath: ServicePath
  readonly alias: string
  /** By which people know what the key is for. */
  readonly about: string
  /**
   * Under which the alias is kept. For a new certificate it takes what the service says in the end: "" where it says too
   * little, or nobody knows what it has said.
   */
  nameOf(reply: unknown): string
  /** The same after a lost answer, if the bank has done it. */
  find(signal: AbortSignal): Promise<string>
  /** Otherwise only a refused password counts as a try. */
  readonly countsEveryTry?: boolean
  /** Without it the person begins anew for another password. */
  readonly canResend: boolean
}

/** The certificate is known by its number only when it is there. */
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
      // This one may have been registered before, and have lost its key.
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
