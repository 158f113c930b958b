import { afterEach, expect, test, vi } from 'vitest'
import { startHost } from './testHost'

afterEach(() => vi.unstubAllGlobals())

test('a picture that needs a token is fetched once, and again after a failure', async () => {
  const fetched = vi.fn(async () => new Response('x'))
  fetched.mockResolvedValueOnce(new Response('', { status: 500 }))
  vi.stubGlobal('fetch', fetched)
  const { host } = await startHost()
  const ask = (token: string) => host.pictures.fetch('https://a.example/1', { Authorization: token })
  await expect(ask('a')).rejects.toThrow('500')
  await Promise.all([ask('a'), ask('a')])
  await ask('a')
  await ask('b')
  expect(fetched).toHaveBeenCalledTimes(3)
})

test('an SVG file of the package, which can contain scripts, has an address without an origin', async () => {
  const { host } = await startHost({ files: { 'a.svg': '<svg/>' } })
  expect(host.pictures.addressOf('a.svg')).toBe(`data:image/svg+xml;base64,${btoa('<svg/>')}`)
})
