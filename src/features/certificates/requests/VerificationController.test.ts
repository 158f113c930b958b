import { beforeEach, expect, test, vi } from 'vitest'
import { ApiClient } from '../../../network/ApiClient'
import { ResponseCommon } from '../../../network/envelopes'
import { RequestException } from '../../../network/RequestException'
import { SignChallenge } from '../../../services/certificates/SignChallenge'
import { SignListsChangedEvent } from '../../../shared/signlists/SignListsChangedEvent'
import { BiometricLogin } from '../../../signin/biometrics/BiometricLogin'
import { eventBus } from '../../../state/EventBus'
import { registry } from '../../../state/ServiceRegistry'
import { VerificationController } from './VerificationController'

registry.factory(ApiClient, () => ({}) as never)
vi.mock('../keys/keyAliases', () => ({ keyAliases: { ofCertificate: async () => 'alias' } }))
vi.mock('../../../platform/DeviceKeyStore', () => ({
  DeviceKeyStore: { verifyChallenge: async () => 'signed' },
  KeyStoreError: Error,
}))
vi.mock('../thisDevice', () => ({ canCheckOwner: () => true, showSecurityNotice() {} }))
vi.mock('../../../services/device/DeviceInfo', () => ({
  DeviceInfo: { collect: async () => ({ deviceId: 'D-1' }) },
}))
vi.mock('../../../signin/biometrics/deviceBiometrics', () => ({
  deviceBiometrics: { checkRequested: async () => {} },
}))

beforeEach(() => {
  vi.useFakeTimers({ now: new Date('2024-03-05T14:09:55+07:00') })
  return () => void vi.useRealTimers()
})

const after = <Value>(seconds: number, value: Value) =>
  new Promise<Value>((resolve) => setTimeout(resolve, seconds * 1000, value))

/** Opens a request that expires in five seconds. */
function open(answerRequest: () => Promise<void>, { former = 0, isOwn = true } = {}) {
  const request = new SignChallenge({ traceId: 'T-1', challenge: 'c', createDate: '2024-03-05T14:07:00' })
  const getRequests = async (_: unknown, status: number) => ({ rows: status === former ? [request] : [] })
  const repository = { answerRequest: vi.fn(answerRequest), getRequests }
  const controller = new VerificationController({ request, isOwn }, repository as never)
  const ended = vi.fn()
  controller.onNotice(ended)
  controller.started()
  return { controller, repository, ended }
}

test('a confirmation in time counts, even if the answer comes late', async () => {
  vi.spyOn(BiometricLogin, 'authenticate').mockResolvedValue(true)
  const { controller, ended } = open(() => after(20, undefined))
  void controller.answerRequested('accepted')
  await vi.advanceTimersByTimeAsync(10_000)
  expect(ended).not.toHaveBeenCalled()
  await vi.advanceTimersByTimeAsync(11_000)
  expect(ended.mock.calls).toEqual([['accepted']])
})

test('a request cannot be confirmed after its time, nor rejected during the check of finger or face', async () => {
  vi.spyOn(BiometricLogin, 'authenticate').mockImplementation(() => after(10, true))
  const { controller, repository, ended } = open(async () => {})
  void controller.answerRequested('accepted')
  await controller.answerRequested('reject')
  await vi.advanceTimersByTimeAsync(15_000)
  expect(repository.answerRequest).not.toHaveBeenCalled()
  expect(ended.mock.calls).toEqual([['overdue']])
})

const refused = new Error('', { cause: new ResponseCommon({ errorCode: '409', message: 'over' }) })

test.each([
  ['accepted', 1, 'accepted'],
  ['accepted', 0, 'error'],
  ['accepted', 2, 'reject'],
  ['reject', 1, 'accepted'],
  ['reject', 0, 'wait'],
] as const)('after a refused "%s" with status %i the page shows "%s"', async (answer, former, status) => {
  vi.spyOn(BiometricLogin, 'authenticate').mockResolvedValue(true)
  const { controller } = open(() => Promise.reject(refused), { former, isOwn: false })
  await controller.answerRequested(answer)
  expect(controller.state.status).toBe(status)
})

test('if it is unclear whether the confirmation counts, the lists of texts to sign reload', async () => {
  vi.spyOn(BiometricLogin, 'authenticate').mockResolvedValue(true)
  const changed = vi.fn()
  const leave = eventBus.on(SignListsChangedEvent, changed)
  const { controller, ended } = open(() => Promise.reject(new Error('lost')), { isOwn: false })
  await controller.answerRequested('accepted')
  leave()
  expect([ended.mock.calls, changed.mock.calls.length]).toEqual([[['unclear']], 1])
})

test('offline, the request keeps waiting until it expires', async () => {
  vi.spyOn(BiometricLogin, 'authenticate').mockResolvedValue(true)
  const { controller, ended } = open(() => Promise.reject(new RequestException(1, 'offline', null)))
  await controller.answerRequested('accepted')
  expect(controller.state.status).toBe('wait')
  await vi.advanceTimersByTimeAsync(6000)
  expect(ended.mock.calls).toEqual([['overdue']])
})
