import { type IncomingMessage, request as plainRequest } from 'node:http'
import { request as safeRequest } from 'node:https'
import { type Duplex, pipeline } from 'node:stream'

/**
 * Connects the page to a development tool that runs the script of a mini-program. The tool expects the init parameters
 * in a header, which pages can't add to a socket. The parameters contain tokens, so they are sent unencrypted only to
 * this machine.
 */
export function relayTo(tool: string) {
  const address = addressOf(tool)
  return (asked: IncomingMessage, page: Duplex, head: Buffer) => {
    const { pathname, searchParams } = new URL(asked.url ?? '/', 'http://bank')
    // Any website can open sockets to this machine, but mustn't reach the tool.
    if (pathname !== '/practice/tool' || !isThisMachine(asked.headers.origin)) return page.destroy()
    const { host: _, origin: __, ...headers } = asked.headers
    const request = address.startsWith('https') ? safeRequest : plainRequest
    const call = request(`${address}/ws?clientType=sandtrayProgram`, {
      headers: { ...headers, initParams: searchParams.get('initParams') ?? undefined },
    })
    call.on('upgrade', ({ rawHeaders }, far, farHead) => {
      const lines = rawHeaders.flatMap((name, index) =>
        index % 2 === 0 ? [`${name}: ${rawHeaders[index + 1]}\r\n`] : [],
      )
      page.write(`HTTP/1.1 101 Switching Protocols\r\n${lines.join('')}\r\n`)
      page.write(farHead)
      far.write(head)
      // When one side closes its connection, the other one is closed, too.
      pipeline(page, far, page, () => {})
    })
    call.on('response', () => page.destroy())
    call.on('error', () => page.destroy())
    call.end()
  }
}

export const addressOf = (tool: string) => `http${isThisMachine(`http://${tool}`) ? '' : 's'}://${tool}`

const isThisMachine = (address = '') =>
  URL.canParse(address) && ['localhost', '127.0.0.1', '[::1]'].includes(new URL(address).hostname)
