import { createHash } from 'node:crypto'
import { afterEach, expect, test, vi } from 'vitest'
import { CryptoHelper } from './CryptoHelper'
import { DownloadInfoModel } from './DownloadInfoModel'
import { downloadInParts } from './downloadInParts'
import { PartReader } from './PartReader'
import { request } from './request'
import type { CipherKey } from './sessionCipher'

const key: CipherKey = ['58203946718205937461820593746182', '9074613850276341']
const md5 = (text: string) => createHash('md5').update(text).digest('hex')
const texts: Record<number, string> = { 1: 'Tờ ', 2: 'trình ', 3: 'số ', 4: '7' }
const info = (changes: Partial<DownloadInfoModel> = {}) =>
  new DownloadInfoModel({
    parts: [2, 1, 3, 4],
    md5Checksum: md5('Tờ trình số 7').toUpperCase(),
    partsMd5Checksum: new Map(Object.entries(texts).map(([part, text]) => [part, md5(text).toUpperCase()])),
    ...changes,
  })

/** Replaces the service: `fetch` returns the enciphered part with the given number. */
const serve = (answer: (part: number) => Promise<unknown> = async () => {}) =>
  vi.stubGlobal('fetch', async (part: string) => {
    await answer(Number(part))
    const hex = CryptoHelper.aesEncryptToHex(texts[Number(part)] ?? '', ...key)
    return new Response(Buffer.from(hex, 'hex'))
  })

const download = (given: DownloadInfoModel) =>
  downloadInParts(given, {
    key,
    fetchPart: (part, call) => request(`${part}`, call),
    openReader: (info, { key, onProgress }) => new PartReader(info, key, onProgress),
  })

afterEach(() => vi.unstubAllGlobals())

test('parts are fetched in pairs and joined by their number', async () => {
  const waiting = new Map<number, () => void>()
  serve((part) => new Promise<void>((resolve) => waiting.set(part, resolve)))
  const file = download(info())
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
  serve()
  await expect(download(info(changes))).rejects.toThrow(message)
})

test('a failed part ends the download', async () => {
  serve((part) => (part === 1 ? Promise.reject(new TypeError('no answer')) : new Promise(() => {})))
  await expect(download(info())).rejects.toThrow('no answer')
})

test.each<UnderlyingDefaultSource | UnderlyingByteSource>([{}, { type: 'bytes' }])(
  'a large part is deciphered while it comes, in pieces of any size: %o',
  async (kind) => {
    const text = 'Điều khoản '.repeat(20_000)
    const bytes = Buffer.from(CryptoHelper.aesEncryptToHex(text, ...key), 'hex')
    const pieces = new ReadableStream({
      ...(kind as UnderlyingDefaultSource),
      start(stream) {
        for (let start = 0; start < bytes.length; start += 7_001)
          stream.enqueue(new Uint8Array(bytes.subarray(start, start + 7_001)))
        stream.close()
      },
    })
    vi.stubGlobal('fetch', async () => new Response(pieces))
    const digest = md5(text)
    const file = await download(
      info({ parts: [1], md5Checksum: digest, partsMd5Checksum: new Map([['1', digest]]) }),
    )
    expect(await file.text()).toBe(text)
  },
)
