import { expect, test, vi } from 'vitest'
import { refusalOf } from '../src/network/refusalOf'
import { memoryStorage } from '../src/platform/memoryStorage'
import { EcardRepository } from '../src/services/ecard/EcardRepository'
import { FileRepository } from '../src/services/files/FileRepository'
import { startTestBank } from './testBank'

const bank = startTestBank()
const path = 'public/e-card/v1.0/get-data'
const ecards = new EcardRepository()
const refusal = async (userName: string) =>
  refusalOf(await ecards.getData(userName).catch((error: unknown) => error))

test('only a device on which the person has signed in gets the card', async () => {
  vi.stubGlobal('localStorage', memoryStorage())
  expect(await refusal(' anna.b ')).toMatchObject({ code: '-905' })
  expect(await refusal('nobody')).toMatchObject({ code: '-901' })
  expect(await refusal('nam.le')).toMatchObject({ code: '-901' })
  expect(await refusal('yen.chu')).toMatchObject({ code: '-904' })
  await bank.signIn('member\\nam.le')
  const [first, second] = [await ecards.getData('member\\Nam.le'), await ecards.getData('member\\nam.le')]
  expect(first).toMatchObject({ userName: 'member\\Nam.le', expiredTime: 30 })
  expect(first?.ecard?.employee).toMatchObject({ hoTen: 'Lê Hoài Nam', tenDonviEn: 'Orsa Securities' })
  expect(new Set([first?.url, first?.urlHiddenPhone, second?.url])).toHaveLength(3)

  const asked = await bank.requests(path)
  expect(asked[0]).toMatchObject({ body: { data: { userName: 'anna.b' }, realm: 'internal', pkey: '1' } })
  expect(asked.at(-1)).toMatchObject({ body: { data: { userName: 'nam.le' }, realm: 'member' } })
  for (const { headers } of asked) {
    expect(headers).not.toHaveProperty('authorization')
    expect(headers).not.toHaveProperty('x-request-id')
  }
})

test.each([
  ['without a card', { reply: { data: null } }, undefined],
  [
    'that refuses with another status',
    { status: 500, reply: { errorCode: '-904', message: 'X' } },
    { code: '-904', message: 'X' },
  ],
  ['without an envelope', { status: 500, reply: '<html></html>' }, null],
  ['with its seconds as a string', { reply: { data: { expiredTime: '30' } } }, null],
])('a reply %s', async (_, reply, expected) => {
  await bank.replies({ path, ...reply })
  const found = await ecards.getData('anna.b').catch((error: unknown) => refusalOf(error))
  if (expected) expect(found).toMatchObject(expected)
  else expect(found).toBe(expected)
})

test('everybody sees the picture that somebody has uploaded', async () => {
  await bank.signIn('anna.b')
  const files = new FileRepository()
  const picture = (bytes: readonly number[]) => new File([Uint8Array.from(bytes)], 'avatar.jpg')
  await expect(files.uploadPicture(picture([1, 2, 3, 4]))).rejects.toThrow()
  const uploaded = await files.uploadPicture(picture([0xff, 0xd8, 0xff, 0xe0]))
  await bank.signIn('thuy.vu')
  await expect(files.saveAvatar(uploaded)).rejects.toThrow()
  await bank.signIn('anna.b')
  await files.saveAvatar(uploaded)
  await bank.signIn('thuy.vu')
  expect(await files.findProfileImages([1001, 1002])).toMatchObject([
    { userId: 1001, imageData: 'data:image/jpeg;base64,/9j/4A==' },
  ])
})
