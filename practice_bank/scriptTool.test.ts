import { createServer, type IncomingMessage, request } from 'node:http'
import type { AddressInfo } from 'node:net'
import type { Duplex } from 'node:stream'
import { beforeAll, expect, test } from 'vitest'
import { startPracticeBank } from './server'

/** A tool that returns each message in capitals. */
const tool = createServer().on('upgrade', ({ url, headers }, socket) => {
  socket.write('HTTP/1.1 101 Switching Protocols\r\nUpgrade: websocket\r\nConnection: Upgrade\r\n\r\n')
  socket.write(`${url} ${headers.initparams} `)
  socket.on('data', (text) => socket.write(`${text}`.toUpperCase()))
  socket.on('end', () => socket.end())
})
let bank: Awaited<ReturnType<typeof startPracticeBank>>

beforeAll(async () => {
  await new Promise<void>((resolve) => tool.listen(0, '127.0.0.1', resolve))
  bank = await startPracticeBank({ scriptTool: `127.0.0.1:${(tool.address() as AddressInfo).port}` })
  return async () => {
    await bank.close()
    tool.close()
  }
})

const dial = (origin: string) =>
  new Promise<Duplex>((resolve, reject) => {
    const initParams = encodeURIComponent('{"accessToken":"a b"}')
    const headers = { Origin: origin, Connection: 'Upgrade', Upgrade: 'websocket' }
    request(`${bank.origin}/practice/tool?initParams=${initParams}`, { headers })
      .on('upgrade', (_: IncomingMessage, socket, head) => {
        socket.unshift(head)
        resolve(socket)
      })
      .on('error', reject)
      .end()
  })

test('a page of this machine reaches the tool, with the init parameters in a header', async () => {
  const socket = await dial('http://localhost:5173')
  let heard = ''
  socket.on('data', (text) => {
    heard += text
  })
  socket.write('xin chào')
  await expect.poll(() => heard).toBe('/ws?clientType=sandtrayProgram {"accessToken":"a b"} XIN CHÀO')
  socket.destroy()
})

test("a page from another website can't reach the tool", async () => {
  await expect(dial('https://elsewhere.example')).rejects.toThrow()
})
