import type { Plugin } from 'vite'
import { crashAddress } from '../practice_bank/crashes.ts'
import { clockFrom, dateHeader } from './clock.ts'
import { configurationText } from './configuration.ts'
import { freePort } from './freePort.ts'

/**
 * Starts the practice bank together with the development server, and serves a settings file with its addresses. The
 * environment variable PRACTICE_NOW, an ISO date-time, sets the clock of both the bank and the page. MINI_PROGRAM_TOOL
 * names a tool (`localhost:9000`) that runs the scripts of mini-programs.
 */
export function practiceBank(): Plugin {
  // The practice bank sets this time zone, too, but only after the page's clock was calculated.
  process.env.TZ = 'Asia/Ho_Chi_Minh'
  const now = process.env.PRACTICE_NOW
  const date = dateHeader(now)
  return {
    name: 'practice-bank',
    apply: 'serve',
    transformIndexHtml: { order: 'post', handler: clockFrom(now) },
    async configureServer(server) {
      const { startPracticeBank } = await server.ssrLoadModule('/practice_bank/server.ts')
      const bank = await startPracticeBank({
        port: await freePort(5180),
        now,
        scriptTool: process.env.MINI_PROGRAM_TOOL,
      })
      server.httpServer?.once('close', () => bank.close())
      server.middlewares.use('/lib/configuration/.env', (_, response) => {
        response.setHeader('Date', date())
        response.end(configurationText(bank.settings, `CRASH_REPORTS=${crashAddress(bank.origin)}`))
      })
      const printUrls = server.printUrls
      server.printUrls = () => {
        printUrls()
        server.config.logger.info(`  ➜  Practice bank: ${bank.origin}/`)
      }
    },
  }
}
