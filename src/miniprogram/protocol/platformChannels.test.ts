import { beforeEach, expect, test } from 'vitest'
import type { Envelope, MiniAppHost } from '../host/MiniAppHost'
import { startHost } from '../host/testHost'
import { MiniAppChannelRegistry } from './MiniAppChannelRegistry'

let tell: (event: unknown) => void
let isListening = false

MiniAppChannelRegistry.register('tried', () => ({
  methods: { double: (value: number) => value * 2, nothing: () => undefined },
}))
MiniAppChannelRegistry.register('events', () => ({
  listen(toScript) {
    isListening = true
    tell = toScript
    return () => {
      isListening = false
    }
  },
}))

let host: MiniAppHost
let said: Envelope[]
let say: (type: string, message: unknown) => Promise<void>
beforeEach(async () => ({ host, said, say } = await startHost()))

const lastMessage = () => said.at(-1)?.message as { readonly seqId?: string } | undefined

const call = (method: string, beInvokeMethod: string, beInvokeParams?: unknown) =>
  say('platform_channel', { event: 'invokeMethod', method, beInvokeMethod, beInvokeParams, seqId: '7' })

test.each([
  ['tried', 'double', 4, 8],
  ['tried', 'nothing', 4, null],
  ['tried', 'x', 4, 'ERROR: NOT IMPLEMENTED'],
  ['tried', 'toString', 4, 'ERROR: NOT IMPLEMENTED'],
  ['flutter/platform', 'x', 4, 'ERROR: There is no such channel'],
])('%s answers %s(%o) with %o', async (channel, method, params, result) => {
  await call(channel, method, params)
  expect(said.at(-1)).toEqual({
    type: 'platform_channel',
    message: { event: 'callbackResult', result, seqId: '7' },
  })
})

test('events come from the first "listen" to the "cancel", or to the end of the mini-program', async () => {
  await call('events', 'listen')
  tell({ isOpen: true })
  expect(lastMessage()).toEqual({
    event: 'callbackEventSink',
    method: 'events',
    result: { isOpen: true },
    seqId: '7',
  })
  await call('events', 'cancel')
  expect(isListening).toBe(false)
  await call('events', 'listen')
  host.dispose()
  expect(isListening).toBe(false)
})

test('the application calls the script, which answers by the number of the call', async () => {
  const answer = host.invokeMethod('tried', 'ready', { a: 1 })
  const seqId = lastMessage()?.seqId
  await say('platform_channel', { event: 'callbackResult', seqId: 'other', result: 1 })
  await say('platform_channel', { event: 'callbackResult', seqId, result: 2 })
  expect(await answer).toBe(2)
})

test('only elements that take calls answer them', async () => {
  const callElement = (hashCode: number, method: string) =>
    say('platform_view', {
      event: 'methodCall',
      hashCode,
      method,
      params: 3,
      requireResult: true,
      seqId: '8',
    })
  const slider = host.elementStore.decode({ name: 'mp_slider', hashCode: 1 })
  host.elementStore.decode({ name: 'padding', hashCode: 2 })
  slider.methods = { triple: (value: number) => value * 3 }
  for (const [hashCode, method] of [
    [1, 'triple'],
    [1, 'x'],
    [2, 'x'],
    [3, 'x'],
  ] as const)
    await callElement(hashCode, method)
  const results = said.slice(1).map(({ message }) => (message as { result: unknown }).result)
  expect(results).toEqual([9, null])
})
