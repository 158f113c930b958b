import { beforeEach, expect, test, vi } from 'vitest'
import { RecordError } from '../../../models/record'
import { DeviceKeyStore } from '../../../platform/DeviceKeyStore'
import { BiometricLogin } from '../../../signin/biometrics/BiometricLogin'
import * as toasts from '../../../ui_kit/toasts/toasts'
import type { Enrolment } from './enrolments'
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

/** With the password typed. `confirm` is the last call. */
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

/** The bank has done it, and says so in words that are no data. */
const inPlainWords = () => Promise.reject(new RecordError('data', 'readable data', 'Thành công'))

test('"000" is enough for a device; a new certificate has to have a number', async () => {
  const device = enrol(inPlainWords)
  await device.controller.confirmRequested()
  expect([keep.mock.calls, device.ended.mock.calls]).toEqual([[['7C01', 'alias']], [['done']]])

  keep.mockClear()
  const certificate = enrol(inPlainWords, { nameOf: (reply) => `${Object(reply).number ?? ''}` })
  await certificate.controller.confirmRequested()
  expect([keep.mock.calls, certificate.ended.mock.calls]).toEqual([[], []])
  expect(tell).toHaveBeenCalledExactlyOnceWith('error', expect.anything())
})

test('while nobody knows whether the bank has the key, it stays', async () => {
  const find = vi.fn(async () => '')
  const { controller, repository, ended } = enrol(() => Promise.reject(new Error('lost')), { find })
  await controller.confirmRequested()
  expect(ended).not.toHaveBeenCalled()
  find.mockResolvedValue('7C01')
  await controller.confirmRequested()
  expect([makeKey, repository.confirmKey].map(({ mock }) => mock.calls.length)).toEqual([1, 1])
  expect([keep.mock.calls, ended.mock.calls]).toEqual([[['7C01', 'alias']], [['done']]])
})
