import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { RecordError } from '../../../models/record'
import { ApiClient } from '../../../network/ApiClient'
import { ResponseCommon, SignErrorDataMessage } from '../../../network/envelopes'
import { RemoteCaChannel } from '../../../platform/RemoteCaChannel'
import { CloudCaSignRequest } from '../../../services/certificates/CloudCaRepository'
import { RemoteCaRepository } from '../../../services/certificates/RemoteCaRepository'
import {
  CloudCaDevice,
  UserCaCertificates,
  UserCertModel,
} from '../../../services/certificates/UserCaCertificates'
import { refusedWith } from '../../../services/sign/refusedWith'
import { SignListsChangedEvent } from '../../../shared/signlists/SignListsChangedEvent'
import { eventBus } from '../../../state/EventBus'
import { registry } from '../../../state/ServiceRegistry'
import { SessionStore } from '../../../state/Session'
import { toasts } from '../../../ui_kit/toasts/toasts'
import { askAgain } from './askAgain'
import { CloudCaDeviceController } from './CloudCaDeviceController'
import { CloudCaSignController } from './CloudCaSignController'
import { ownerOf } from './component'
import { PendingCloudSignController } from './PendingCloudSignController'
import { formatCountdown, maskPhoneNumber } from './shownTexts'

beforeEach(() => void vi.useFakeTimers())
afterEach(() => {
  vi.useRealTimers()
  vi.restoreAllMocks()
})
registry.singleton(ApiClient, {} as ApiClient)

const code = (value: string) => Promise.resolve(value)
const isSigned = (value: string) => value === '0'

test('the authority is asked once a second, but never while a call is running', async () => {
  const ask = vi
    .fn(() => code('0'))
    .mockReturnValueOnce(code('38'))
    .mockImplementationOnce(() => Promise.reject(new Error('offline')))
    .mockImplementationOnce(() => new Promise((end) => setTimeout(end, 5000, '37')))
  const asked = askAgain(ask, isSigned, Date.now() + 60_000)
  await vi.advanceTimersByTimeAsync(2500)
  expect(ask).toHaveBeenCalledTimes(3)
  await vi.advanceTimersByTimeAsync(4000)
  expect(ask).toHaveBeenCalledTimes(3)
  await vi.advanceTimersByTimeAsync(2000)
  expect((await asked)?.value).toBe('0')
  expect(ask).toHaveBeenCalledTimes(4)
})

test('the calls end with their time limit, with their page, and with the session', async () => {
  const ask = vi.fn(() => code('38'))
  const late = askAgain(ask, isSigned, Date.now() + 60_000)
  await vi.advanceTimersByTimeAsync(62_000)
  expect((await late)?.value).toBe('38')

  const page = new AbortController()
  const abandoned = askAgain(ask, isSigned, Date.now() + 60_000, page.signal)
  await vi.advanceTimersByTimeAsync(1500)
  page.abort()
  ask.mockClear()
  await vi.advanceTimersByTimeAsync(62_000)
  expect(await abandoned).toBe(null)
  expect(ask).not.toHaveBeenCalled()

  const left = askAgain(ask, isSigned, Date.now() + 60_000)
  await vi.advanceTimersByTimeAsync(1500)
  SessionStore.begin()
  ask.mockClear()
  await vi.advanceTimersByTimeAsync(62_000)
  expect(await left).toBe(null)
  expect(ask).not.toHaveBeenCalled()
})

test('the device agrees to the signature started here, not to an older one of the same text', async () => {
  const asked = vi.spyOn(RemoteCaChannel, 'requestAuthen').mockResolvedValue({ resultType: 'true' })
  const waiting = ['T-1', 'T-2'].map(
    (transactionId) => new CloudCaSignRequest({ transactionId, textId: '7' }),
  )
  const repository = { getAccessToken: async () => `x.${btoa('{}')}.x`, getPendingSign: async () => waiting }
  const awaited = { textId: 7, transactionId: 'T-2', until: Date.now() + 60_000 }
  await new PendingCloudSignController(awaited, repository as never).started()
  expect(asked.mock.calls).toMatchObject([[{ transactionID: 'T-2' }]])
})

test.each([new Error('lost'), new RecordError('token', 'a text', null)])(
  'if the token is missing, this device has not agreed: %s',
  async (error) => {
    const repository = { getAccessToken: () => Promise.reject(error) }
    const awaited = { textId: 7, until: Date.now() + 60_000 }
    const pending = new PendingCloudSignController(awaited, repository as never)
    const told = vi.fn()
    pending.onNotice(({ kind, refusal }) => told(kind, refusal?.code))
    await pending.started()
    expect(told.mock.calls).toEqual([['refused', '9195']])
  },
)

const said = (errorCode: string) => new SignErrorDataMessage({ errorCode, message: `M${errorCode}` })

/** After a refusal on this device, another device may still agree. People are only told if it does. */
test.each([
  ['this device has said no', '0', ['9195'], ['M0'], []],
  ['this device has said no', '45', ['9195'], [], []],
  ['this device has said no', '38', ['9195'], [], []],
  ['the sheet was left', '0', [], ['M0'], []],
  ['the sheet was left', '45', [], [], ['M45']],
  ['the text was signed otherwise', '0', [], ['M0'], []],
  ['the text was signed otherwise', '38', [], [], []],
])('when %s the authority says %s', async (how, last, closedWith, signedLate, messages) => {
  vi.spyOn(RemoteCaChannel, 'getDevice').mockResolvedValue('VT-1')
  const certificates = [new UserCertModel({ certificateNumber: 'C-1', certificateDefault: 1 })]
  const devices = [new CloudCaDevice({ deviceIdVT: 'VT-7' })]
  const { cloudCaSummary } = new UserCaCertificates()
  vi.spyOn(RemoteCaRepository.prototype, 'getCertificates').mockResolvedValue(
    new UserCaCertificates({ cloudCaSummary: cloudCaSummary.with({ certificates, devices }) }),
  )
  SessionStore.begin()
  const told = vi.spyOn(toasts, 'show').mockReturnValue(0)
  const getSignResult = vi.fn(async () => said('38'))
  const late = vi.fn()
  const send = async () => new SignErrorDataMessage({ message: '{"transactionId":"T-1"}' })
  const signature = { textIds: [7], isMultiSign: false, send, signedLate: late }
  const sheet = new CloudCaSignController(signature, { getSignResult } as never)
  const closed: unknown[] = []
  sheet.onNotice(({ outcome }) => {
    closed.push(outcome?.refusal?.code)
    sheet.dispose()
  })
  void sheet.started()
  await vi.advanceTimersByTimeAsync(2500)
  if (how === 'this device has said no') sheet.deviceAnswered(refusedWith(said('9195')))
  else sheet.dispose()
  if (how === 'the text was signed otherwise') eventBus.fire(new SignListsChangedEvent(7, [7]))
  await vi.advanceTimersByTimeAsync(2500)
  expect([closed, late.mock.calls.length]).toEqual([closedWith, 0])
  getSignResult.mockResolvedValue(said(last))
  await vi.advanceTimersByTimeAsync(62_000)
  expect([closed, late.mock.calls.map(([answer]) => answer.message)]).toEqual([closedWith, signedLate])
  expect(told.mock.calls.map(([{ message }]) => message)).toEqual(messages)
})

test('if the removal of a device is refused, people learn why, and nothing is registered', async () => {
  const register = vi.spyOn(RemoteCaChannel, 'registerDevice')
  const data = JSON.stringify({ errorCode: '9199', message: 'Thiết bị đang ký' })
  const refusal = new Error('', { cause: new ResponseCommon({ errorCode: '400', message: '', data }) })
  const repository = {
    verifyOtp: async () => ({ accessToken: 'x' }),
    removeDevice: () => Promise.reject(refusal),
  }
  const lapsed = new CloudCaDevice({ deviceIdVT: 'VT-1-2023' })
  const flow = new CloudCaDeviceController('update', lapsed, repository as never)
  const ended = vi.fn()
  flow.onNotice(ended)
  await flow.otpSubmitted()
  expect(toasts.state.toasts.map(({ message }) => message)).toEqual(['Thiết bị đang ký'])
  expect(register).not.toHaveBeenCalled()
  expect(ended).toHaveBeenCalledOnce()
})

test('a token names its account, which may contain any letters', () => {
  const token = (claims: string) => `x.${Buffer.from(claims).toString('base64url')}.x`
  expect(ownerOf(token('{"sub":"CMT_1008 Đỗ??>>"}'))).toBe('CMT_1008 Đỗ??>>')
  expect(() => ownerOf('x.y')).toThrow('Invalid token')
  expect(() => ownerOf(token('{'))).toThrow('Invalid payload')
})

test('a phone number is hidden except for its end, and times are in minutes and seconds', () => {
  expect(['0900001008', '1008', '12'].map(maskPhoneNumber)).toEqual([' *** ***1008 ', '1008 ', '12'])
  expect([60, 65, 45, 0].map(formatCountdown)).toEqual(['1m 0s', '1m 5s', '45s', '0s'])
})
