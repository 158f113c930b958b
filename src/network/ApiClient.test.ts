import { createServer, type IncomingHttpHeaders, type ServerResponse } from 'node:http'
import type { AddressInfo } from 'node:net'
import { buffer } from 'node:stream/consumers'
import { afterAll, beforeAll, beforeEach, expect, test, vi } from 'vitest'
import { parseInOrder } from '../models/parseInOrder'
import { int, record } from '../models/record'
import { readEnv } from '../platform/configuration'
import { isCancelled } from '../platform/isCancelled'
import { Logger } from '../platform/Logger'
import { eventBus } from '../state/EventBus'
import { type Session, SessionStore } from '../state/Session'
import { SessionExpired } from '../state/SessionWatcher'
import { ApiClient } from './ApiClient'
import { CryptoHelper } from './CryptoHelper'
import { logRequests } from './logRequests'
import { Outcome } from './Outcome'
import { ParleyApiClient } from './ParleyApiClient'
import { RequestException } from './RequestException'
import { request, requestLog } from './request'
import { decryptWithSessionKey, encryptWithSessionKey } from './sessionCipher'

interface Received {
  readonly method: string | undefined
  readonly url: string | undefined
  readonly headers: IncomingHttpHeaders
  readonly body: string
}

const settings = 'AUTHEN COMMON DOCUMENT SIGN FILE CALENDAR MISSION DASHBOARD PARLEY'.split(' ')
const received: Received[] = []
const expired = vi.fn()
let answer: (response: ServerResponse) => void
let bank: string
let session: Session

const server = createServer(async (incoming, response) => {
  const { method, url, headers } = incoming
  received.push({ method, url, headers, body: (await buffer(incoming)).toString() })
  answer(response)
})

const replyWith =
  (reply: unknown, status = 200) =>
  (response: ServerResponse) =>
    response.writeHead(status).end(typeof reply === 'string' ? reply : JSON.stringify(reply))

const success = (data: unknown, isSecurity = false) => replyWith({ errorCode: '000', data, isSecurity })

beforeAll(async () => {
  await new Promise<void>((resolve) => server.listen(0, '127.0.0.1', resolve))
  bank = `http://127.0.0.1:${(server.address() as AddressInfo).port}`
  readEnv(settings.map((name) => `BASE_URL_${name}=${bank}/${name}/`).join('\n'))
  eventBus.on(SessionExpired, expired)
})

afterAll(() => {
  server.closeAllConnections()
  server.close()
})

beforeEach(() => {
  received.length = 0
  expired.mockClear()
  answer = success('[]')
  session = Object.assign(SessionStore.begin(), {
    accountType: 'bank',
    userName: 'nguyễn.b',
    accessToken: 'token-1',
    serverPublicKey: '3082',
    sessionKey: '58203946718205937461820593746182',
    sessionIv: '9074613850276341',
  })
})

test('a call carries the enciphered body, the public key and three headers', async () => {
  answer = success('{"page":{"content":[]}}')
  const options = { query: { page: 0, sort: ['date,asc', 'id'], keyword: undefined } }
  const data = await new ApiClient().ask('text/v1.0/pic-list', { type: 1, ids: [7, 9] }, options)
  expect(data).toEqual({ page: { content: [] } })
  expect(received).toEqual([
    {
      method: 'POST',
      url: '/SIGN/text/v1.0/pic-list?page=0&sort=date%2Casc&sort=id',
      headers: expect.objectContaining({
        'content-type': 'application/json;charset=UTF-8',
        'x-request-id': expect.stringMatching(
          /^[\da-f]{8}-[\da-f]{4}-1[\da-f]{3}-[89ab][\da-f]{3}-[\da-f]{12}$/,
        ),
        'x-qx-user': 'nguy%E1%BB%85n.b',
        authorization: 'Bearer token-1',
      }),
      body: '{"data":"b1ec4f7f7c1ec7d72b0751e11df83cdc0aa6ef8ec6b26c7152cac03b16c5cb0e","strPublicKey":"3082","aesKey":null}',
    },
  ])
})

class Area extends record('Area', { areaId: int() }) {}

test.each([
  ['a record', new Area({ areaId: 7 }), '{"areaId":7}'],
  ['a list of records', [new Area({ areaId: 7 })], '[{"areaId":7}]'],
  ['a number', 7, '7'],
  ['a text, as it stands', 'TGD', 'TGD'],
])('the body can be %s', async (_, body, sent) => {
  await new ApiClient().post('document/v1.0/search', body)
  expect(decryptWithSessionKey(JSON.parse(received[0]?.body ?? '').data)).toBe(sent)
})

test('a call can send the session key, enciphered with the public key of the service', async () => {
  const rsa = vi.spyOn(CryptoHelper, 'rsaEncryptHex').mockImplementation(async (...given) => given.join(' '))
  await new ApiClient().post('user/v4.0/info', {}, { handsOverKey: true })
  rsa.mockRestore()
  const payload = '58203946718205937461820593746182QXAESKEYSPACE9074613850276341'
  expect(JSON.parse(received[0]?.body ?? '').aesKey).toBe(`3082 ${payload}`)
})

test('a POST without a body still sends an envelope, but a GET sends none', async () => {
  await new ApiClient().post('document/v1.0/filter')
  await new ApiClient().get('auth/v1.0/get-public-key', { query: { os: 'web' } })
  expect(received).toMatchObject([
    { method: 'POST', body: '{"data":null,"strPublicKey":"3082","aesKey":null}' },
    { method: 'GET', url: '/AUTHEN/auth/v1.0/get-public-key?os=web', body: '' },
  ])
})

test.each([
  ['user/v1.0/info/detail', '/COMMON/user/v1.0/info/detail'],
  ['user/v1.0/detail-user', '/PARLEY/user/v1.0/detail-user'],
  ['public/e-card/v1.0/get-data', '/SIGN/public/e-card/v1.0/get-data'],
  ['/vhr-org/v1.0/find-by-ids', '/AUTHEN/vhr-org/v1.0/find-by-ids'],
  ['dashboard/v1.0/attachment', '/FILE/dashboard/v1.0/attachment'],
] as const)('%s reaches its service', async (path, url) => {
  await new ApiClient().post(path)
  expect(received[0]?.url).toBe(url)
})

test('a path that belongs to no service causes an error with its name, and nothing is sent', async () => {
  const path = 'vhr-org/v1.0/find-by-ids' as '/vhr-org/v1.0/find-by-ids'
  await expect(new ApiClient().post(path)).rejects.toThrow(`"${path}"`)
  expect(received).toEqual([])
})

test('an enciphered reply is deciphered, and its options keep their order', async () => {
  answer = success(encryptWithSessionKey('{"12":"A","7":"B"}'), true)
  const data = await new ApiClient().ask('document/v1.0/filter', undefined, { parse: parseInOrder })
  expect([...(data as Map<string, string>)]).toEqual([
    ['12', 'A'],
    ['7', 'B'],
  ])
})

test('a refusal throws an error with the message of the caller, and with the reply as its cause', async () => {
  answer = replyWith({ errorCode: '4001', message: 'Không có quyền', isSecurity: true, data: null })
  const asked = new ApiClient().ask('document/v1.0/delete', [7], { failure: 'Error delete' })
  await expect(asked).rejects.toMatchObject({
    message: 'Error delete',
    cause: { errorCode: '4001', message: 'Không có quyền' },
  })
  answer = replyWith('<html>')
  await expect(new ApiClient().ask('document/v1.0/delete', [7])).rejects.toThrow('error get')
})

const refusal = { errorCode: '4001', message: 'Đã ký' }

test.each([
  ['"000"', success('7'), 'done', 7],
  ['"000" without data', success(null), 'done', null],
  ['"000" with data that nobody can read', success('{"a":'), 'done', null],
  ['"000" enciphered with another key', success('00', true), 'done', null],
  ['another code', replyWith(refusal), 'refused', null],
  ['another code, with the status 400', replyWith(refusal, 400), 'refused', null],
  ['the status 400 without a code', replyWith('<html>', 400), 'unclear', null],
  ['any other status, whatever it says', replyWith({ errorCode: '000', data: '7' }, 504), 'unclear', null],
  ['nothing', replyWith(''), 'unclear', null],
  ['a page', replyWith('<html>'), 'unclear', null],
  ['half an answer', replyWith('{"errorCode":"000","da'), 'unclear', null],
  ['a broken connection', (response: ServerResponse) => response.destroy(), 'unclear', null],
])('the outcome of a change that is answered with %s', async (_, reply, kind, value) => {
  answer = reply
  const sent = new ApiClient().ask('sign/v1.0/approve', {})
  const outcome = await sent.then((given) => new Outcome('done', given), Outcome.of)
  expect(outcome).toMatchObject({ kind, value })
  expect(outcome.refusal?.message).toBe(kind === 'refused' ? 'Đã ký' : undefined)
})

test('the parts of a file are returned as they were sent', async () => {
  const cipher = Buffer.from(encryptWithSessionKey('x'.repeat(200_000)), 'hex')
  answer = (response) => response.writeHead(200).end(cipher)
  const bytes = await new ApiClient().download('file/v2.0/download', { part: 1 })
  expect(Buffer.from(bytes).equals(cipher)).toBe(true)
})

test('files are sent in one form, and photos get a better name', async () => {
  vi.stubGlobal('navigator', { userAgent: 'Android' })
  const files = ['báo cáo.pdf', 'image_picker_1.jpg', 'scaled_2'].map((name) => new File(['content'], name))
  answer = success('[{"uploadedPath":"a"}]')
  const data = await new ApiClient().uploadFiles('file/v1.0/upload-v2', files, { firstNumber: 3 })
  vi.unstubAllGlobals()
  expect(data).toEqual([{ uploadedPath: 'a' }])
  const [{ url, headers, body } = received[0] as Received] = received
  expect(url).toBe('/FILE/file/v1.0/upload-v2')
  expect(headers).toMatchObject({ authorization: 'Bearer token-1', 'x-request-id': expect.any(String) })
  const form = await new Response(body, {
    headers: { 'Content-Type': `${headers['content-type']}` },
  }).formData()
  const sent = form.getAll('files') as File[]
  expect(sent.map(({ name, type }) => [name, type])).toEqual(
    ['báo cáo.pdf', 'Image_Android_4.jpg', 'Image_Android_5'].map((name) => [
      name,
      'application/octet-stream',
    ]),
  )
})

test('a refused upload fails, whatever data come with the refusal', async () => {
  answer = replyWith({ errorCode: '4001', message: 'Tệp có vi-rút', data: '[{"uploadedPath":"a"}]' })
  const sent = new ApiClient().uploadFiles('file/v1.0/upload-scan', [new File(['content'], 'a.pdf')])
  await expect(sent).rejects.toMatchObject({ cause: { message: 'Tệp có vi-rút' } })
})

test('Parley gets only the token, and answers without an envelope', async () => {
  answer = replyWith({ initiativeNotRead: 2 })
  expect(await new ParleyApiClient().post('user/v1.0/detail-user')).toEqual({ initiativeNotRead: 2 })
  expect(received[0]).toMatchObject({ url: '/PARLEY/user/v1.0/detail-user', body: '' })
  expect(received[0]?.headers).toMatchObject({ authorization: 'Bearer token-1' })
  expect(received[0]?.headers).not.toHaveProperty('x-request-id')
})

test.each([
  [400, '{"errorCode":"4006"}', '{"errorCode":"4006"}'],
  [400, '', '{}'],
  [500, '{"errorCode":"4006"}', 'status 500'],
])('status %i with the body "%s" fails with code 3', async (status, body, message) => {
  answer = replyWith(body, status)
  await expect(new ApiClient().post('document/v1.0/search')).rejects.toMatchObject({ code: 3, message })
  expect(expired).not.toHaveBeenCalled()
})

test.each([401, 403])('%i ends the calls of the same client, and the session', async (status) => {
  const client = new ApiClient()
  const own = client.post('document/v1.0/search')
  const other = new ApiClient().post('document/v1.0/search')
  answer = () => {}
  await expect.poll(() => received).toHaveLength(2)
  void other.catch(() => {})
  answer = replyWith('', status)
  await expect(client.post('document/v1.0/filter')).rejects.toMatchObject({ code: 3 })
  await expect(own).rejects.toSatisfy(isCancelled)
  expect(expired).toHaveBeenCalledOnce()
  answer = success('[]')
  expect(await client.ask('document/v1.0/search')).toEqual([])
})

test('a 401 does not end the session before the sign-in, for an upload, or with `mayRefuse`', async () => {
  answer = replyWith('', 401)
  await expect(new ApiClient().uploadFiles('file/v1.0/upload-v2', [])).rejects.toMatchObject({ code: 3 })
  const file = new ApiClient().download('file/v1.0/opinion/download', 7, { mayRefuse: true })
  await expect(file).rejects.toMatchObject({ code: 3 })
  SessionStore.begin()
  await expect(new ApiClient().get('auth/v1.0/get-public-key')).rejects.toMatchObject({ code: 3 })
  expect((await request(`${bank}/login`, {})).status).toBe(401)
  expect(expired).not.toHaveBeenCalled()
})

test('the end of the session cancels all its calls, even if an answer is just arriving', async () => {
  answer = (response) => {
    response.flushHeaders()
    SessionStore.begin()
    response.end('{"errorCode":"000","data":"[]"}')
  }
  await expect(new ApiClient().ask('document/v1.0/search')).rejects.toSatisfy(isCancelled)
})

test('a call without an answer fails with the code for the reason', async () => {
  answer = () => {}
  const silent = new ApiClient().post('document/v1.0/search', {}, { timeout: 50 })
  await expect(silent).rejects.toMatchObject({ code: 0 })
  answer = (response) => response.write('{')
  const stuck = new ApiClient().post('document/v1.0/search', {}, { timeout: 50 })
  await expect(stuck).rejects.toMatchObject({ code: 0 })
  answer = (response) => response.destroy()
  await expect(new ApiClient().post('document/v1.0/search')).rejects.toMatchObject({ code: 2 })
  vi.stubGlobal('navigator', { onLine: false })
  const unsent = await new ApiClient().post('document/v1.0/search').catch((error) => error)
  vi.unstubAllGlobals()
  expect(unsent).toMatchObject({ code: 1 })
  expect(Outcome.of(unsent).kind).toBe('notSent')
})

test('an answer may take longer than the time-out, as long as data arrive', async () => {
  answer = async (response) => {
    for (const part of ['{"errorCode":', '"000",', '"data":', '"7"', '}']) {
      response.write(part)
      await new Promise((resolve) => setTimeout(resolve, 60))
    }
    response.end()
  }
  expect(await new ApiClient().ask('document/v1.0/search', {}, { timeout: 150 })).toBe(7)
})

test('calls with an expiring token wait for a single renewal', async () => {
  const renewal = vi.spyOn(ApiClient, 'refreshToken').mockImplementation(async () => {
    session.accessToken = 'token-2'
  })
  const ask = () => Promise.all([1, 2].map(() => new ApiClient().post('document/v1.0/search')))
  session.setTokenExpiry(29)
  await ask()
  session.setTokenExpiry(31)
  await ask()
  session.setTokenExpiry(0)
  session.accountType = ''
  await ask()
  expect(renewal).toHaveBeenCalledOnce()
  expect(received.map(({ headers }) => headers.authorization)).toEqual(Array(6).fill('Bearer token-2'))
  renewal.mockRestore()
})

test('the log shows deciphered requests, but no secrets', async () => {
  const lines = vi.spyOn(Logger, 'debug').mockImplementation(() => {})
  logRequests()
  answer = success(encryptWithSessionKey('{"accessToken":"t0k3n","name":"Anna"}'), true)
  await new ApiClient().post('sign/v1.0/approve', {
    passSecure: 's3cret',
    otp: '123456',
    deviceFcm: 'pu5h',
    isNotPaid: 'yes',
  })
  answer = replyWith('no JSON', 502)
  await request(`${bank}/login`, { body: '{"data":"ABCD"}' })
  requestLog.open = null
  const log = lines.mock.calls.flat().join('\n')
  lines.mockRestore()
  for (const shown of [
    'Request ║ POST ',
    '/SIGN/sign/v1.0/approve',
    '"isNotPaid": "yes"',
    '"name": "Anna"',
  ]) {
    expect(log).toContain(shown)
  }
  expect(log).toContain('"data": "ABCD"')
  expect(log).toContain('║ no JSON')
  expect(log).not.toMatch(/s3cret|123456|pu5h|t0k3n|token-1/)
})

test('an exception names its reason', () => {
  expect(`${new RequestException(1, 'x', 'y')}`).toBe(
    'RequestException(message: x,typeE: [1][REQUEST], code: [1][REQUEST_NO_INTERNET], cause: y)',
  )
  expect(`${new RequestException(9, '', 'y')}`).toContain(
    '(message: ,typeE: [1][REQUEST], code: [9][UNKNNOW]',
  )
})
