import { beforeEach, expect, test, vi } from 'vitest'
import { RecordError } from '../../../models/record'
import { ApiClient } from '../../../network/ApiClient'
import { DeviceKeyStore } from '../../../platform/DeviceKeyStore'
import { DeviceKeyRepository } from '../../../services/certificates/DeviceKeyRepository'
import { SealInfo } from '../../../services/certificates/SealInfo'
import { UserDeviceInfoParams } from '../../../services/device/UserDeviceInfoParams'
import { BiometricLogin } from '../../../signin/biometrics/BiometricLogin'
import { registry } from '../../../state/ServiceRegistry'
import * as toasts from '../../../ui_kit/toasts/toasts'
import { type Enrolment, sealEnrolment } from './enrolments'
import { KeyEnrolmentController } from './KeyEnrolmentController'
import { keyAliases } from './keyAliases'

const makeKey = vi.spyOn(DeviceKeyStore, 'generateKeyPair')
const keep = vi.spyOn(keyAliases, 'keep')
const tell = vi.spyOn(toasts, 'showStatusToast')

beforeEach(() => {
  vi.resetAllMocks()
  vi.spyOn(BiometricLogin, 'authenticate').mockResolvedValue(true)
  vi.spyOn(DeviceKeyStore, 'verifyChallenge').mockResolvedValue('answer')
  makeKey.mockResolvedValue('key')
  keep.mockResolvedValue()
})

/** Creates a controller with a typed password. `confirm` answers the last call to the bank. */
function enrol(confirm: () => Promise<unknown>, differing: Partial<Enrolment> = {}) {
  const enrolment: Enrolment = {
    passwordPath: 'sign/v1.0/intrust-ca/save-device',
    confirmPath: 'sign/v1.0/intrust-ca/confirm-device',
    alias: 'alias',
    about: '7C01',
    nameOf: () => '7C01',
    find: async () => '',
    canResend: true,
    ...differing,
  }
  const repository = { checkPassword: async () => 'challenge', confirmKey: vi.fn(confirm) }
  const controller = new KeyEnrolmentController(enrolment, repository as never)
  const ended = vi.fn()
  controller.onNotice(ended)
  controller.started()
  controller.codeChanged('123456')
  return { controller, repository, ended }
}

/** The bank has made the change, but its reply is a sentence instead of data. */
const inPlainWords = () => Promise.reject(new RecordError('data', 'readable data', 'Thành công'))

test('for a device the code "000" is enough, but a new certificate needs a number', async () => {
  const device = enrol(inPlainWords)
  await device.controller.confirmRequested()
  expect([keep.mock.calls, device.ended.mock.calls]).toEqual([[['7C01', 'alias']], [['done']]])

  keep.mockClear()
  const certificate = enrol(inPlainWords, { nameOf: (reply) => `${Object(reply).number ?? ''}` })
  await certificate.controller.confirmRequested()
  expect([keep.mock.calls, certificate.ended.mock.calls]).toEqual([[], []])
  expect(tell).toHaveBeenCalledExactlyOnceWith('error', expect.anything())
})

test('if the device had no room for the key, the next try only stores it, without calling the bank', async () => {
  keep.mockRejectedValueOnce(new DOMException('', 'QuotaExceededError'))
  const { controller, repository, ended } = enrol(inPlainWords)
  await controller.confirmRequested()
  expect(tell).toHaveBeenCalledExactlyOnceWith('error', expect.anything())
  expect(ended).not.toHaveBeenCalled()
  await controller.confirmRequested()
  expect([makeKey, repository.confirmKey].map(({ mock }) => mock.calls.length)).toEqual([1, 1])
  expect([keep.mock.lastCall, ended.mock.calls]).toEqual([['7C01', 'alias'], [['done']]])
})

test('the former registration of a seal does not count as the new one', async () => {
  registry.singleton(ApiClient, {} as ApiClient)
  const sealWith = (...ids: readonly number[]) => {
    const userDevices = ids.map((sealDeviceId) => ({ sealDeviceId, fcmToken: 'T', deviceId: 'D' }))
    return SealInfo.fromJson({ sealId: 3, certSerial: 'S', sealDeviceDTOList: userDevices })
  }
  const { find } = sealEnrolment(sealWith(1), new UserDeviceInfoParams({ deviceFcm: 'T', deviceId: 'D' }))
  const getSeals = vi.spyOn(DeviceKeyRepository.prototype, 'getSeals')
  for (const [ids, found] of [
    [[1], ''],
    [[1, 2], 'TDS'],
  ] as const) {
    getSeals.mockResolvedValue([sealWith(...ids)])
    expect(await find(new AbortController().signal)).toBe(found)
  }
})

test('while it is unclear whether the bank has the key, the device keeps it and can find it', async () => {
  const lost = () => Promise.reject(new Error('lost'))
  // The name comes with the bank's answer, and without a name nothing can be stored.
  await enrol(lost, { nameOf: () => '' }).controller.confirmRequested()
  expect(keep).not.toHaveBeenCalled()
  makeKey.mockClear()

  const find = vi.fn(async () => '')
  const { controller, repository, ended } = enrol(lost, { find })
  await controller.confirmRequested()
  expect([keep.mock.calls, ended.mock.calls]).toEqual([[['7C01', 'alias']], []])
  keep.mockClear()
  find.mockResolvedValue('7C01')
  await controller.confirmRequested()
  expect([makeKey, repository.confirmKey].map(({ mock }) => mock.calls.length)).toEqual([1, 1])
  expect([keep.mock.calls, ended.mock.calls]).toEqual([[['7C01', 'alias']], [['done']]])
})
