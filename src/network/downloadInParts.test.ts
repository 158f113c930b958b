import { createHash } from 'node:crypto'
import { expect, test, vi } from 'vitest'
import { CryptoHelper } from './CryptoHelper'
import { DownloadInfoModel } from './DownloadInfoModel'
import { downloadInParts } from './downloadInParts'
import { PartReader } from './PartReader'
import type { CipherKey } from './sessionCipher'

const key: CipherKey = ['58203946718205937461820593746182', '9074613850276341']
const md5 = (text: string) => createHash('md5').update(text).digest('hex')
const enciphered = (text: string) =>
  new Blob([Buffer.from(CryptoHelper.aesEncryptToHex(text, ...key), 'hex')])

const texts: Record<number, string> = { 1: 'Tờ ', 2: 'trình ', 3: 'số ', 4: '7' }
const info = (changes: Partial<DownloadInfoModel> = {}) =>
  new DownloadInfoModel({
    parts: [2, 1, 3, 4],
    md5Checksum: md5('Tờ trình số 7').toUpperCase(),
    partsMd5Checksum: new Map(Object.entries(texts).map(([part, text]) => [part, md5(text).toUpperCase()])),
    ...changes,
  })

const download = (
  given: DownloadInfoModel,
  fetchPart = async (part: number) => enciphered(texts[part] ?? ''),
) => downloadInParts(given, { fetchPart, key, openReader: (info, key) => new PartReader(info, key) })

test('parts are fetched in pairs and joined by their number', async () => {
  const waiting = new Map<number, () => void>()
  const fetchPart = (part: number) =>
    new Promise<Blob>((resolve) => waiting.set(part, () => resolve(enciphered(texts[part] ?? ''))))
  const file = download(info(), fetchPart)
  await vi.waitFor(() => expect([...waiting.keys()]).toEqual([1, 2]))
  waiting.get(2)?.()
  await new Promise((resolve) => setTimeout(resolve, 20))
  expect(waiting.size).toBe(2)
  waiting.get(1)?.()
  await vi.waitFor(() => expect(waiting.size).toBe(4))
  waiting.get(3)?.()
  waiting.get(4)?.()
  expect(await (await file).text()).toBe('Tờ trình số 7')
})

test.each([
  [
    'a part with another content',
    { partsMd5Checksum: new Map([['1', md5('x')]]) },
    'Download part 1 fail md5',
  ],
  ['a part without a digest', { parts: [9] }, 'Download part 9 fail md5'],
  ['another file as a whole', { md5Checksum: md5('x') }, 'combine bytes fail md5'],
])('%s is refused', async (_, changes, message) => {
  await expect(download(info(changes))).rejects.toThrow(message)
})

test('a failed part ends the requests of the others', async () => {
  let other: AbortSignal | undefined
  const fetchPart = async (part: number, signal?: AbortSignal) => {
    if (part === 1) throw new Error('no answer')
    other = signal
    return new Promise<never>(() => {})
  }
  await expect(download(info(), fetchPart)).rejects.toThrow('no answer')
  expect(other?.aborted).toBe(true)
})
