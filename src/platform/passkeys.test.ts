import { IDBFactory, IDBObjectStore } from 'fake-indexeddb'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { memoryStorage } from './memoryStorage'
import { passkeyBiometrics } from './passkeys'

const secret = new Uint8Array(32).fill(7)
const create = vi.fn()
const get = vi.fn()

/** Returns an answer of the device. `flags` is the sum of 1 if the person is present, and 4 if they were checked. */
const answer = (prf: object, flags = 5) => ({
  rawId: new ArrayBuffer(8),
  response: { authenticatorData: new Uint8Array(37).fill(flags).buffer },
  getClientExtensionResults: () => ({ prf }),
})

beforeEach(async () => {
  vi.resetAllMocks()
  vi.stubGlobal('indexedDB', new IDBFactory())
  vi.stubGlobal('localStorage', memoryStorage())
  vi.stubGlobal('navigator', { userAgent: 'Chrome/150', credentials: { create, get } })
  vi.stubGlobal('PublicKeyCredential', {})
  // Pages call this when they show the button for finger or face.
  await passkeyBiometrics.enrolledClasses()
})
afterEach(() => vi.unstubAllGlobals())

test('a new passkey may return its secret only when it is used, and changing a text needs no check', async () => {
  create.mockResolvedValue(answer({ enabled: true }))
  get.mockResolvedValue(answer({ results: { first: secret } }))
  await passkeyBiometrics.write('anna.b', 'mật khẩu')
  await passkeyBiometrics.write('anna.b', 'mới')
  expect([create.mock.calls.length, get.mock.calls.length]).toEqual([1, 1])
  expect(await passkeyBiometrics.unlock('anna.b')).toBe('mới')
  expect(await passkeyBiometrics.has('thuy.vu')).toBe(false)
})

test('a person who only touched the device, without a check of finger or face, has not passed', async () => {
  create.mockResolvedValue(answer({ enabled: true, results: { first: secret } }, 1))
  expect(await passkeyBiometrics.authenticate('anna.b')).toBe(false)
  get.mockResolvedValue(answer({ results: { first: secret } }, 1))
  await passkeyBiometrics.write('anna.b', 'x')
  expect(await passkeyBiometrics.has('anna.b')).toBe(false)
})

test('if passkeys return no secret, texts can not be stored until there is a newer browser', async () => {
  expect(await passkeyBiometrics.keepsTexts()).toBe(true)
  create.mockResolvedValue(answer({}))
  expect(await passkeyBiometrics.authenticate('anna.b')).toBe(true)
  expect(await passkeyBiometrics.keepsTexts()).toBe(false)
  vi.stubGlobal('navigator', { userAgent: 'Chrome/151' })
  expect(await passkeyBiometrics.keepsTexts()).toBe(true)
  vi.stubGlobal('PublicKeyCredential', { getClientCapabilities: async () => ({ 'extension:prf': false }) })
  expect(await passkeyBiometrics.keepsTexts()).toBe(false)
})

test('a full device can still open a stored text, but not store a new one', async () => {
  create.mockResolvedValue(answer({ enabled: true, results: { first: secret } }))
  get.mockResolvedValue(answer({ results: { first: secret } }))
  await passkeyBiometrics.write('anna.b', 'mật khẩu')
  vi.spyOn(IDBObjectStore.prototype, 'put').mockImplementation(() => {
    throw new DOMException('The device is full', 'QuotaExceededError')
  })
  expect(await passkeyBiometrics.authenticate('anna.b')).toBe(true)
  expect(await passkeyBiometrics.unlock('anna.b')).toBe('mật khẩu')
  await expect(passkeyBiometrics.write('anna.b', 'mới')).rejects.toThrow('full')
})

async function askThrice() {
  const results = []
  for (let question = 0; question < 3; question++)
    results.push(await passkeyBiometrics.authenticate('anna.b'))
  return results
}

test('after two refusals in a row, a new passkey replaces the former one', async () => {
  create.mockResolvedValue(answer({ enabled: true }))
  get.mockRejectedValue(new DOMException('', 'NotAllowedError'))
  await passkeyBiometrics.authenticate('anna.b')
  expect(await askThrice()).toEqual([false, false, true])
  const [first, second] = create.mock.calls.map(([{ publicKey }]) => publicKey.user.id)
  expect(second).toEqual(first)
})

test('refusals never delete a stored text, and after its deletion the next text gets a new passkey', async () => {
  create.mockResolvedValue(answer({ enabled: true, results: { first: secret } }))
  get.mockRejectedValue(new DOMException('', 'NotAllowedError'))
  await passkeyBiometrics.write('anna.b', 'x')
  expect(await askThrice()).toEqual([false, false, false])
  get.mockResolvedValue(answer({ results: { first: secret } }))
  expect(await passkeyBiometrics.unlock('anna.b')).toBe('x')
  expect(create).toHaveBeenCalledTimes(1)

  await passkeyBiometrics.delete('anna.b')
  await passkeyBiometrics.write('anna.b', 'y')
  expect(create).toHaveBeenCalledTimes(2)
  expect(await passkeyBiometrics.unlock('anna.b')).toBe('y')
})
