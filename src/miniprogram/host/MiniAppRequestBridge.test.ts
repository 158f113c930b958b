import { afterEach, expect, test, vi } from 'vitest'
import { startHost } from './testHost'

afterEach(() => vi.unstubAllGlobals())

/** Sends a request from the script. `asked` receives the messages that tell the outcome. */
async function send(options: object, answer: () => Promise<Response>, more = '') {
  const fetched = vi.fn((_address: string, _init: RequestInit) => answer())
  vi.stubGlobal('fetch', fetched)
  const { host, asked } = await startHost({
    script: `
      const hear = (type) => (message) => engineScope.onMessage(JSON.stringify({ type, message }))
      const call = wx.request({ ...${JSON.stringify(options)}, success: hear('success'), fail: hear('fail') })
      ${more}`,
  })
  return { host, asked, fetched }
}

const reply = (status: number) => async () =>
  new Response('Chào', {
    status,
    headers: [
      ['x-kind', 'a'],
      ['x-kind', 'b'],
    ],
  })

test('a request carries what the script says and nothing else', async () => {
  const header = { Authorization: 'Bearer 1' }
  const { asked, fetched } = await send({ url: 'https://a.example/', header, data: { a: 1 } }, reply(200))
  await expect.poll(() => asked).toHaveLength(1)
  expect(fetched).toHaveBeenCalledWith(
    'https://a.example/',
    expect.objectContaining({ method: 'GET', body: undefined, headers: header }),
  )
  expect(asked[0]).toMatchObject({
    type: 'success',
    message: { statusCode: 200, data: btoa('Ch\xc3\xa0o'), header: { 'x-kind': 'a, b' } },
  })
})

test.each([
  [{ data: { a: 1 } }, '{"a":1}', 'application/json'],
  [{ data: 'a' }, 'a', null],
  [
    { data: '--x', header: { 'Content-Type': 'multipart/form-data; boundary=x' } },
    '--x',
    'multipart/form-data; boundary=x',
  ],
  [
    { data: { a: 1 }, header: { 'Content-Type': 'application/x-www-form-urlencoded' } },
    'a=1',
    'application/x-www-form-urlencoded',
  ],
])('a body of %o', async (options, body, type) => {
  const { fetched } = await send({ url: '/', method: 'post', ...options }, reply(200))
  const [, init] = fetched.mock.lastCall ?? []
  expect(init).toMatchObject({ method: 'POST', body })
  expect(new Headers(init?.headers).get('Content-Type')).toBe(type)
})

const wrongForm = { method: 'POST', data: {}, header: { 'content-type': 'multipart/form-data' } }

test.each([
  ['a status that tells of an error', {}, reply(500), { statusCode: 500, header: { 'x-kind': ['a', 'b'] } }],
  [
    'no answer',
    {},
    () => Promise.reject(new TypeError('lost')),
    { data: null, header: null, statusCode: null },
  ],
  ['a form that is no text', wrongForm, reply(200), 'Error: A form must come as a text'],
])('%s fails', async (_, options, answer, message) => {
  const { asked } = await send({ url: '/', ...options }, answer)
  await expect.poll(() => asked).toMatchObject([{ type: 'fail', message }])
})

test('an aborted request returns nothing', async () => {
  const { asked } = await send({ url: '/' }, reply(200), "call.abort(); hear('later')(1)")
  await new Promise((resolve) => setTimeout(resolve, 20))
  expect(asked.map(({ type }) => type)).toEqual(['later'])
})
