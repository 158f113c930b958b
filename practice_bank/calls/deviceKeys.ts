import type { Bank } from '../Bank'
import { type Call, type Calls, envelope, Refusal, Reply } from '../Call'
import {
  addIntrustCertificate,
  certificatesOf,
  findCertificate,
  holderOf,
  type KeyDevice,
  keyDevice,
  type PracticeSeal,
  sealsOf,
  type ToldDevice,
  validToOf,
} from '../certificates'
import { holdingOf } from '../data/certificates'
import type { Person } from '../data/Person'
import { dayOf, timeOf } from '../dates'
import { ownChannel } from '../deviceSignatures'
import {
  beginEnrolment,
  checkPassword,
  finishEnrolment,
  refusingInData,
  sendPasswordAgain,
  type TypedPassword,
} from '../enrolments'
import { pageOf } from '../paging'
import {
  type Answer,
  answerVerification,
  statusOf,
  type VerificationRequest,
  verificationsOf,
  vietnamTimeOf,
} from '../verifications'
import { deviceOf } from './device'

const mostDevices = 5

/** Intrust's certificates. Each device signs with a key of its own. */
export const intrustCalls: Calls = refusingInData(
  {
    'sign/v1.0/intrust-ca/register-v2': ({ bank, person, body }: Call<Activation>) => {
      if (!body.personalId || !body.personalName) throw new Refusal('400', 'Thiếu thông tin đăng ký')
      beginCertificate(bank, person, { kind: body.organizationId ? 2 : 1, told: body.deviceInfo })
    },
    'sign/v1.0/intrust-ca/register-v1': ({ bank, person, body }: Call<PaperRegistration>) => {
      const pictures = body.ecmRequest.fileContents.filter(({ fileBase64 }) => fileBase64.length > 100)
      if (pictures.length !== 2) throw new Refusal('400', 'Thiếu ảnh giấy tờ')
      beginCertificate(bank, person, { kind: 1, told: body.deviceInfo })
    },
    'sign/v1.0/intrust-ca/resend-otp': ({ bank, person }) => sendPasswordAgain(bank, person),
    'sign/v1.0/intrust-ca/verify-otp-v1': verifyPassword,
    /** Returns the certificate's data as an object. `request-certificate-v1` returns them as JSON text. */
    'sign/v1.0/intrust-ca/request-certificate': (call: Call<ChallengeResponse>) =>
      new Reply(envelope(confirmKey(call))),
    'sign/v1.0/intrust-ca/request-certificate-v1': confirmKey,

    'sign/v1.0/intrust-ca/register-device': ({ bank, person, body }: Call<DeviceRegistration>) => {
      const certificate = findCertificate(bank, person, ({ caInfoId }) => caInfoId === body.caInfoId)
      const isTold = ({ told }: KeyDevice) => told.deviceId === body.deviceInfo.deviceId
      if (certificate.devices.length >= mostDevices) {
        throw new Refusal('ICA-09', 'Số lượng thiết bị gắn với chứng thư đã đạt giới hạn')
      }
      if (certificate.devices.some(isTold)) throw new Refusal('ICA-10', 'Thiết bị đã được gắn với chứng thư')
      beginEnrolment(bank, person, (publicKey) => {
        certificate.devices.push(keyDevice(bank, body.deviceInfo, publicKey))
      })
    },
    'sign/v1.0/intrust-ca/save-device': verifyPassword,
    'sign/v1.0/intrust-ca/confirm-device': confirmKey,
    'sign/v1.0/intrust-ca/delete-device': ({ bank, person, body: id }: Call<number>) => {
      const isMeant = (device: KeyDevice) => device.id === id
      const { devices } = findCertificate(bank, person, (certificate) => certificate.devices.some(isMeant))
      devices.splice(devices.findIndex(isMeant), 1)
    },
    'sign/v1.0/intrust-ca/list-device': ({ bank, person, session, body }: Call<{ caInfoIds: number[] }>) => {
      noteStaleRegistrations(bank, person, deviceOf(bank, session)?.deviceId)
      return certificatesOf(bank, person)
        .filter(({ authority, caInfoId }) => authority === 'intrust' && body.caInfoIds.includes(caInfoId))
        .map(({ caInfoId, devices }) => ({
          caInfoId,
          userDeviceRegisterDTOList: devices.map(({ id, told, registeredAt }) => ({
            id,
            deviceId: told.deviceId,
            deviceName: told.deviceName,
            deviceOs: told.os,
            fcmToken: told.fcmToken,
            deviceOsVersion: told.version,
            deviceModel: told.model,
            isActive: 1,
            userId: person.id,
            userAD: person.userName,
            createDate: timeOf(registeredAt),
            type: 1,
            caInfoId,
          })),
        }))
    },

    // ---- requests to sign something ----

    'sign/v1.0/intrust-ca/digital-signature': answer({ isMultiSign: false, isOwn: true }),
    'sign/v1.0/intrust-ca/multiple-digital-signature': answer({ isMultiSign: true, isOwn: true }),
    'sign/v1.0/intrust-ca/chanel-digital-signature': answer({ isMultiSign: false, isOwn: false }),
    'sign/v1.0/intrust-ca/multiple-chanel-digital-signature': answer({ isMultiSign: true, isOwn: false }),
    'sign/v1.0/notification-list': ({ bank, person, query, body }: Call<{ status: number }>) => {
      const found = verificationsOf(bank, person).filter((request) => statusOf(bank, request) === body.status)
      return pageOf(found, query, (request) => requestRecord(person, request, body.status))
    },
  },
  'text',
)

/** The organisation's seals, which clerks use on their devices. */
export const sealCalls: Calls = refusingInData(
  {
    'sign/v1.0/viettel-ca/get-cert-by-status': ({ bank, person, body }: Call<{ status: number[] }>) =>
      sealsOf(bank, person)
        .filter(({ status }) => body.status.includes(status))
        .map((seal) => sealRecord(person, seal)),
    'sign/v1.0/viettel-ca/register': ({ bank, person, body }: Call<DeviceRegistration>) => {
      const seal = sealsOf(bank, person).find(({ id }) => id === body.sealId)
      if (!seal || (seal.status !== 7 && seal.status !== 8)) {
        throw new Refusal('404', 'Con dấu không thể thiết lập trên thiết bị')
      }
      beginEnrolment(bank, person, (publicKey) => {
        const isSame = ({ told }: KeyDevice) => told.deviceId === body.deviceInfo.deviceId
        const others = seal.devices.filter((device) => !isSame(device))
        seal.devices.splice(0, seal.devices.length, ...others, keyDevice(bank, body.deviceInfo, publicKey))
        seal.status = 8
      })
    },
    'sign/v1.0/viettel-ca/verify-otp': verifyPassword,
    'sign/v1.0/viettel-ca/request-certificate': confirmKey,
    'sign/v1.0/viettel-ca/other-device-seal': ({ bank, person, body }: Call<Answer>) =>
      void answerVerification(bank, person, body, 'seal'),
  },
  'text',
)

function verifyPassword({ bank, person, body }: Call<TypedPassword>) {
  return checkPassword(bank, person, body)
}

interface ChallengeResponse {
  readonly challengeResponse: string
}

function confirmKey({ bank, person, body }: Call<ChallengeResponse>) {
  return finishEnrolment(bank, person, body.challengeResponse)
}

function beginCertificate(
  bank: Bank,
  person: Person,
  { kind, told }: { readonly kind: number; readonly told: ToldDevice },
) {
  beginEnrolment(bank, person, (publicKey) => {
    const certificate = addIntrustCertificate(bank, person, kind, keyDevice(bank, told, publicKey))
    return { certificateSerialNumber: certificate.number, validTo: dayOf(validToOf(certificate)) }
  })
}

/**
 * Makes a handler for requests to sign one text, or several (`isMultiSign`). With `isOwn`, it accepts only requests
 * that have the `channel` of this application.
 */
function answer(wanted: { readonly isMultiSign: boolean; readonly isOwn: boolean }) {
  return ({ bank, person, body }: Call<Answer>) => {
    const request = verificationsOf(bank, person).find(({ traceId }) => traceId === body.traceId)
    const isOwn = request?.channel === ownChannel
    if (request && (request.isMultiSign !== wanted.isMultiSign || (wanted.isOwn && !isOwn))) {
      throw new Refusal('400', 'Yêu cầu không thuộc loại này')
    }
    answerVerification(bank, person, body, 'sign')
  }
}

/** Adds old registrations of the person's device, with former push tokens. */
function noteStaleRegistrations(bank: Bank, person: Person, deviceId: string | undefined) {
  const { staleRegistrations = 0 } = holdingOf(person)
  if (!deviceId || staleRegistrations === 0) return
  bank.keep(`stale registrations of ${person.id}`, () => {
    const certificate = findCertificate(bank, person, ({ authority }) => authority === 'intrust')
    const told = { model: '', version: '', deviceName: 'Chrome', os: 'android', deviceId }
    for (let months = 1; months <= staleRegistrations; months++) {
      const device = { ...told, fcmToken: `former-push-token-${months}` }
      certificate.devices.push(keyDevice(bank, device, null, { months }))
    }
    return true
  })
}

const requestRecord = (person: Person, request: VerificationRequest, status: number) => ({
  challenge: request.challenge,
  channel: request.channel,
  content: request.content,
  userAd: person.userName,
  traceId: request.traceId,
  status,
  createDate: vietnamTimeOf(request.createdAt),
  isMultiSign: Number(request.isMultiSign),
  verifyType: Number(request.kind === 'seal'),
  certNumber: request.certNumber,
  caInfoId: request.caInfoId,
})

const sealRecord = (person: Person, seal: PracticeSeal) => ({
  sealId: seal.id,
  imageFileId: null,
  taxCode: '0100283873',
  status: seal.status,
  certName: seal.name,
  certSerial: seal.serial,
  certValidFrom: timeOf(seal.validFrom),
  certValidTo: timeOf(validToOf(seal)),
  managerName: holderOf(person),
  isHasDeviceActive: seal.devices.length > 0,
  sealDeviceDTOList: seal.devices.map(({ id, told, registeredAt }) => ({
    sealDeviceId: id,
    sealInfoId: seal.id,
    deviceId: told.deviceId,
    status: 1,
    fcmToken: told.fcmToken,
    createDate: timeOf(registeredAt),
    deviceName: told.deviceName,
    deviceOs: told.os,
    deviceVersion: told.version,
    deviceModel: told.model,
    userId: person.id,
    userAd: person.userName,
  })),
})

interface Activation {
  readonly organizationId: string
  readonly personalId: string
  readonly personalName: string
  readonly deviceInfo: ToldDevice
}

interface PaperRegistration {
  readonly deviceInfo: ToldDevice
  readonly ecmRequest: { readonly fileContents: readonly { readonly fileBase64: string }[] }
}

interface DeviceRegistration {
  readonly sealId: number | null
  readonly caInfoId: number | null
  readonly deviceInfo: ToldDevice
}
