import { expect, test } from 'vitest'
import { ApiClient } from '../src/network/ApiClient'
import { request } from '../src/network/request'
import { envValue } from '../src/platform/configuration'
import { startTestBank } from './testBank'

const bank = startTestBank()

async function signedIn() {
  const session = await bank.signIn('anna.b')
  return { session, client: new ApiClient() }
}

test("a token doesn't open another person's record", async () => {
  const { client } = await signedIn()
  const other = { loginName: 'minh.hoang', deviceName: '' }
  expect(await client.post('user/v4.0/info', other)).toMatchObject({ errorCode: '403', isSecurity: false })
})

test('only public calls work without a valid token', async () => {
  const { session, client } = await signedIn()
  const body = new URLSearchParams({ refresh_token: session.refreshToken })
  await request(envValue('KEY_CLOAK_URL_BANK_LOGOUT'), { body })
  await expect(client.ask('text/v1.0/pic-list', { type: 1, ids: [7] })).rejects.toMatchObject({
    code: 3,
    reply: { status: 401 },
  })
  expect(await bank.requests('identity/bank/logout')).toMatchObject([
    { base: 'KEY_CLOAK_URL_BANK_LOGOUT', body: { refresh_token: session.refreshToken } },
  ])
})

test('recorded calls are deciphered, and name the service that they came to', async () => {
  const { client } = await signedIn()
  await client.ask('text/v1.0/pic-list', { type: 1, ids: [7, 9] })
  await client.ask('/vhr-org/v1.0/find-by-ids', [23, 301], { query: { ids: [23, 301], id: 1 } })
  const form = new FormData()
  form.append('files', new Blob(['a']), 'Tờ trình.pdf')
  form.append('files', new Blob(['b']), 'b.png')
  await request(`${bank.origin}/file/not/built?a=1`, { body: form })

  const [texts, units, files] = (await bank.requests()).slice(-3)
  expect(texts).toMatchObject({
    method: 'POST',
    base: 'BASE_URL_SIGN',
    path: 'text/v1.0/pic-list',
    query: {},
    headers: { 'x-qx-user': 'anna.b', authorization: expect.any(String), 'x-request-id': expect.any(String) },
    body: { type: 1, ids: [7, 9] },
  })
  expect(units).toMatchObject({
    base: 'BASE_URL_AUTHEN',
    query: { ids: ['23', '301'], id: '1' },
    body: [23, 301],
  })
  expect(files).toMatchObject({ base: 'BASE_URL_FILE', body: { files: ['Tờ trình.pdf', 'b.png'] } })
  expect(await bank.requests('/vhr-org/v1.0/find-by-ids')).toEqual([units])
})

test("a call that is sent to another service isn't found", async () => {
  const reply = await request(`${bank.origin}/common/text/v1.0/pic-list`, {})
  expect(reply.status).toBe(404)
  expect(await bank.requests()).toMatchObject([{ base: 'BASE_URL_COMMON', path: 'text/v1.0/pic-list' }])
})

test('prepared replies are used as often as requested, then the service answers again', async () => {
  const { client } = await signedIn()
  const path = 'user/v1.0/check-manager'
  const ask = () => client.ask(path, 1005)
  await bank.replies({
    path: `/${path}`,
    reply: { errorCode: '000', isSecurity: true, data: '"secret"' },
    times: 2,
  })
  await bank.replies({ path, status: 500 })
  await bank.replies({ path, delay: 200 })
  expect([await ask(), await ask()]).toEqual(['secret', 'secret'])
  await expect(ask()).rejects.toMatchObject({ reply: { status: 500 } })
  const start = Date.now()
  expect(await ask()).toBe(1)
  expect(Date.now() - start).toBeGreaterThan(190)
  expect(await ask()).toBe(1)
})

test('a push message reaches the page once, and waits until a page is open', async () => {
  await bank.push({ title: 'Trình ký' })
  const page = new AbortController()
  const { body } = await fetch(`${bank.origin}/practice/pushes`, { signal: page.signal })
  const reader = body?.pipeThrough(new TextDecoderStream()).getReader()
  expect((await reader?.read())?.value).toBe('data: {"title":"Trình ký"}\n\n')
  await bank.push({ title: 'Họp' })
  expect((await reader?.read())?.value).toBe('data: {"title":"Họp"}\n\n')
  page.abort()
})

test('a reset returns to the first state, in which nobody is signed in', async () => {
  const { client } = await signedIn()
  await bank.replies({ path: 'user/v1.0/check-manager', reply: {} })
  await bank.reset()
  expect(await bank.requests()).toEqual([])
  await expect(client.ask('user/v1.0/check-manager', 1005)).rejects.toMatchObject({ reply: { status: 401 } })
})

test('people are found without accents, page by page, in a unit and all below it', async () => {
  const { client } = await signedIn()
  const search = (keyword: string, orgPaths: string[], page = 0) =>
    client.ask('search/v1.0/emp-search', { keyword, orgPaths }, { query: { page, size: 2 } })
  expect(await search('VU THI THU', [])).toMatchObject({ total: 1, listEmp: [{ loginName: 'thuy.vu' }] })
  const first = (await search('', ['/1/23/8497/300'])) as { total: number; listEmp: unknown[] }
  const second = (await search('', ['/1/23/8497/300'], 1)) as typeof first
  expect(first.total).toBeGreaterThan(10)
  expect(first.listEmp).toHaveLength(2)
  expect(first.listEmp).not.toContainEqual(second.listEmp[0])
})
