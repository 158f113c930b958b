import { beforeEach, expect, test, vi } from 'vitest'
import { MiniAppDevConnection } from './MiniAppDevConnection'

/** The development tool's side of the socket. */
class Tool {
  static readonly heard: string[] = []
  static last: Tool
  onmessage?: (message: { data: unknown }) => void
  onclose?: () => void
  constructor(readonly address: string) {
    Tool.last = this
  }
  send = (text: string) => void Tool.heard.push(text)
  close = () => this.onclose?.()
}

beforeEach(() => {
  Tool.heard.length = 0
  vi.stubGlobal('WebSocket', Tool)
  return () => vi.unstubAllGlobals()
})

test('earlier messages wait for the first message of the tool, and its end is reported', () => {
  const posted: unknown[] = []
  const connection = new MiniAppDevConnection('ws://tool', (data, type) => posted.push([type, data]))
  connection.invoke('onMessage', 'one')
  connection.invoke('installShims', { initParams: '{"name":"Bạch"}' })
  connection.invoke('onMessage', 'two')
  expect(new URL(Tool.last.address).searchParams.get('initParams')).toBe(String.raw`{"name":"B\u1ea1ch"}`)
  expect(Tool.heard).toEqual([])
  Tool.last.onmessage?.({ data: new Blob() })
  connection.invoke('onMessage', 'three')
  Tool.last.onmessage?.({ data: '{}' })
  expect(Tool.heard).toEqual(['one', 'two', 'three'])
  Tool.last.close()
  expect(posted).toEqual([
    ['$engine', '{}'],
    ['$gone', ''],
  ])
})
