import { readFile } from 'node:fs/promises'
import { createServer } from 'node:http'
import type { AddressInfo } from 'node:net'
import { extname, join } from 'node:path'
import { gzipSync } from 'node:zlib'
import { clockFrom, clockScript, dateHeader } from './clock.ts'
import { configurationText } from './configuration.ts'
import { framePage } from './scriptFrame.ts'

interface Options {
  /** The practice bank that the application calls. `settings` contains its addresses, as lines of the settings file. */
  bank?: { origin: string; settings: string }
  /** The time on the page's clock at the start, an ISO date-time. */
  now?: string
  /** Whether texts and scripts go out compressed, as real servers send them. */
  isPacked?: boolean
}

/** Serves a built application on a free port of this machine. */
export async function serveBuild(folder: string, { bank, now, isPacked }: Options = {}) {
  const withClock = clockFrom(now)
  const date = dateHeader(now)
  const scriptFrame = now && framePage(clockScript(now))
  const contentOf = async (path: string) => {
    if (scriptFrame && path === '/script-frame.html') return scriptFrame
    if (bank && path === settingsPath) return configurationText(bank.settings)
    const content = await readFile(join(folder, path))
    return path.endsWith('.html') ? withClock(withBank(content.toString())) : content
  }
  // Add the address of the practice bank to the page's policy, which allows only https for services.
  const withBank = (html: string) => html.replace("connect-src 'self'", `$& ${bank?.origin ?? ''}`)
  const server = createServer(async (request, response) => {
    const { pathname } = new URL(request.url ?? '/', 'http://localhost')
    const path = pathname.endsWith('/') ? `${pathname}index.html` : pathname
    try {
      const type = types[extname(path)]
      const content = await contentOf(path)
      const packs = isPacked && type !== undefined
      if (packs) response.setHeader('Content-Encoding', 'gzip')
      // Only the settings file gets this date. If other files had an earlier date, browsers would treat them as too
      // old.
      if (path === settingsPath) response.setHeader('Date', date())
      response
        .setHeader('Content-Type', type ?? 'application/octet-stream')
        .setHeader('Cache-Control', hasHash.test(path) ? 'max-age=31536000, immutable' : 'no-cache')
        .end(packs ? gzipSync(content) : content)
    } catch {
      response.writeHead(404).end()
    }
  })
  await new Promise<void>((listening) => server.listen(0, '127.0.0.1', listening))
  return {
    // Passkeys need a host name instead of an IP address.
    origin: `http://localhost:${(server.address() as AddressInfo).port}`,
    close() {
      server.close()
      server.closeAllConnections()
    },
  }
}

const settingsPath = '/lib/configuration/.env'

const hasHash = /-[\w-]{8}\.\w+$/

const types: Record<string, string> = {
  '.html': 'text/html; charset=utf-8',
  '.js': 'text/javascript',
  '.css': 'text/css',
  '.json': 'application/json',
  '.svg': 'image/svg+xml',
  '.wasm': 'application/wasm',
}
