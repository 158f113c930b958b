import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { Logger } from './Logger'
import { type PushClient, type PushMessage, PushService } from './PushService'

beforeEach(() => {
  vi.useFakeTimers()
  vi.spyOn(Logger, 'error').mockReturnValue()
  vi.spyOn(Logger, 'info').mockReturnValue()
})
afterEach(() => vi.useRealTimers())

const client = (given: Partial<PushClient> = {}): PushClient => ({
  permission: () => 'granted',
  requestPermission: async () => {},
  getToken: async () => 'token',
  listen: () => {},
  getInitialMessage: async () => null,
  belongsTo: async () => {},
  ...given,
})
const serviceOf = (given: PushClient | null) => new PushService(async () => given)
const message = (id: string, arrival: PushMessage['arrival']): PushMessage => ({ data: { id }, arrival })

test('messages reach the listeners once each, first the one that started the application', async () => {
  let receive: (message: PushMessage) => void = () => {}
  const service = serviceOf(
    client({
      listen: (listener) => {
        receive = listener
      },
      getInitialMessage: async () => message('start', 'initial'),
    }),
  )
  const received: PushMessage[] = []
  const stop = service.onMessage((each) => received.push(each))
  await service.init()
  receive(message('a', 'foreground'))
  expect(received).toEqual([message('start', 'initial'), message('a', 'foreground')])

  stop()
  receive(message('b', 'opened'))
  expect(received).toHaveLength(2)
})

test.each(['denied', 'default'] as const)(
  'with the permission "%s" no token is asked for',
  async (permission) => {
    const getToken = vi.fn(async () => 'token')
    const service = serviceOf(client({ permission: () => permission, getToken }))
    expect(await service.fetchToken()).toBeNull()
    expect(getToken).not.toHaveBeenCalled()
    expect(await service.isRefused()).toBe(true)
  },
)

test.each([
  { answers: ['', null, new Error('offline'), '', 'fifth'], token: 'fifth' },
  { answers: ['', '', '', '', '', 'sixth'], token: null },
])('asks for a token up to five times, every half second, and returns $token', async ({ answers, token }) => {
  const getToken = async () => {
    const answer = answers.shift()
    if (answer instanceof Error) throw answer
    return answer ?? null
  }
  const service = serviceOf(client({ getToken }))
  const fetched = vi.fn()
  void service.fetchToken().then(fetched)
  await vi.advanceTimersByTimeAsync(1999)
  expect(fetched).not.toHaveBeenCalled()
  await vi.advanceTimersByTimeAsync(1)
  expect(fetched).toHaveBeenCalledWith(token)
})

test('if the push service does not answer, there is no token after 30 seconds', async () => {
  const fetched = vi.fn()
  void serviceOf(client({ getToken: () => new Promise(() => {}) }))
    .fetchToken()
    .then(fetched)
  await vi.advanceTimersByTimeAsync(30_000)
  expect(fetched).toHaveBeenCalledWith(null)
})

test.each([
  ['without a push service', async () => null],
  ['whose browser refuses its code', () => Promise.reject(new TypeError('Failed to fetch'))],
])('push messages are unavailable on a device %s', async (_, connect) => {
  const service = new PushService(connect)
  await service.init()
  expect(await service.isAvailable()).toBe(false)
  expect(await service.canAsk()).toBe(false)
  expect(await service.fetchToken()).toBeNull()
})
