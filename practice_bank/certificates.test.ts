import { generateKeyPairSync, sign } from 'node:crypto'
import { beforeEach, expect, test } from 'vitest'
import { PageRequest } from '../src/models/paging'
import { refusalOf } from '../src/network/refusalOf'
import { DeviceKeyRepository } from '../src/services/certificates/DeviceKeyRepository'
import type { DescribedDevice } from '../src/services/certificates/describedDevice'
import { RemoteCaRepository } from '../src/services/certificates/RemoteCaRepository'
import { startTestBank } from './testBank'

const bank = startTestBank()
const keys = () => new DeviceKeyRepository()

const device: DescribedDevice = {
  ...{ type: 'Mobile', model: 'Pixel 8', version: '15', serial: 'own', deviceName: 'Pixel 8' },
  ...{ os: 'android', deviceId: 'own', fcmToken: 'push-token' },
}
const pair = generateKeyPairSync('rsa', { modulusLength: 2048 })
const publicKey = pair.publicKey.export({ format: 'der', type: 'spki' }).toString('base64')
const signed = (challenge: string) =>
  sign('sha256', Buffer.from(challenge), pair.privateKey).toString('base64')

const codeOf = (call: Promise<unknown>) =>
  call.then(
    () => '000',
    (error) => refusalOf(error)?.code,
  )

const typed = (otp: string) => keys().checkPassword('sign/v1.0/intrust-ca/save-device', { otp, publicKey })
const confirmed = (response: string) => keys().confirmKey('sign/v1.0/intrust-ca/confirm-device', response)

let ids: number[]
beforeEach(async () => {
  await bank.signIn('phuong.do')
  const { intrustCaCertificates } = await new RemoteCaRepository().getCertificates()
  ids = intrustCaCertificates.flatMap(({ caInfoId }) => caInfoId ?? [])
})

test('a device is registered with the right password, within five tries, and with its own key', async () => {
  const [free = 0, full = 0] = ids
  expect(await codeOf(keys().registerDevice(full, device))).toBe('ICA-09')
  await keys().registerDevice(free, device)
  for (let time = 1; time <= 5; time++) expect(await codeOf(typed('000000'))).toBe('ICA-05')
  expect(await codeOf(typed('123456'))).toBe('ICA-07')

  await keys().registerDevice(free, device)
  const challenge = await typed('123456')
  expect(await codeOf(confirmed(signed('something else')))).toBe('ICA-18')
  expect(await codeOf(confirmed(signed(challenge)))).toBe('000')
  expect(await codeOf(confirmed(signed(challenge)))).toBe('ICA-04')
  const [group] = await keys().getDevices([free])
  expect(group?.devices).toMatchObject([{ deviceId: 'own', fcmToken: 'push-token' }])
  expect(await codeOf(keys().registerDevice(free, device))).toBe('ICA-10')
})

test('a request can be confirmed only once, in time, and by the right device', async () => {
  await keys().registerDevice(ids[0] ?? 0, device)
  await confirmed(signed(await typed('123456')))
  const waiting = async () => (await keys().getRequests(new PageRequest(), 0)).rows
  const answer = async (traceId: string, challenge: string, deviceId = 'own') =>
    codeOf(
      keys().answerRequest('sign/v1.0/intrust-ca/chanel-digital-signature', {
        ...{ traceId, deviceId },
        ...{ challengeResponse: signed(challenge), status: 1 },
      }),
    )

  await bank.requestVerification({ userName: 'phuong.do', kind: 'sign', age: 181 })
  expect(await waiting()).toEqual([])
  const [overdue] = (await keys().getRequests(new PageRequest(), 3)).rows
  expect(await answer(overdue?.traceId ?? '', overdue?.challenge ?? '')).toBe('408')

  await bank.requestVerification({ userName: 'phuong.do', kind: 'sign' })
  const [{ traceId, challenge } = { traceId: '', challenge: '' }] = await waiting()
  expect(await answer(traceId, challenge, 'another')).toBe('ICA-18')
  expect(await answer(traceId, challenge)).toBe('000')
  expect(await answer(traceId, challenge)).toBe('409')
  expect(await waiting()).toEqual([])
})
