import { gzipSync } from 'node:zlib'
import type { Browser, Response } from 'playwright-core'
import { best, type Figure, onSlowPhone } from './slowPhone.ts'

/** From an empty cache until the first control of the login screen can be used. */
export async function measureStart(browser: Browser, app: string, pages: string): Promise<Figure[]> {
  const starts: Start[] = []
  const limits: Start[] = []
  // In turns, so that other work of the machine slows both.
  for (let round = 0; round < 9; round++) {
    starts.push(await start(browser, app))
    limits.push(await start(browser, `${pages}/react.html`))
  }
  const [time, timeLimit] = [bestOf(starts, 'time'), bestOf(limits, 'time')]
  return [
    {
      what: 'script needed before the login screen can be used',
      measured: `${kilobytes(bestOf(starts, 'bytes'))} compressed`,
      goal: 'at most 150 kB',
      limit: `${kilobytes(bestOf(limits, 'bytes'))}: React alone`,
    },
    {
      what: 'cold start to a usable login screen',
      measured: `${Math.round(time)} ms, ${(time / timeLimit).toFixed(2)} times the limit`,
      goal: 'at most 1.3 times the limit',
      limit: `${Math.round(timeLimit)} ms: a page that only mounts React`,
    },
  ]
}

interface Start {
  /** In milliseconds. */
  time: number
  /** Of all scripts, compressed. */
  bytes: number
}

const start = (browser: Browser, address: string): Promise<Start> =>
  onSlowPhone(browser, async (page) => {
    const scripts: Response[] = []
    page.on('response', (response) => {
      if (response.request().resourceType() === 'script') scripts.push(response)
    })
    await page.addInitScript(() => {
      window.usable = new Promise((resolve) => {
        const watch = new MutationObserver(() => {
          if (!document.querySelector('button, input')) return
          watch.disconnect()
          // The frame that shows it has been drawn when the next task runs.
          requestAnimationFrame(() => setTimeout(() => resolve(performance.now())))
        })
        watch.observe(document, { childList: true, subtree: true })
      })
    })
    await page.goto(address)
    const time = await page.evaluate(() => window.usable)
    const bodies = await Promise.all(scripts.map((script) => script.body()))
    return { time, bytes: bodies.reduce((sum, body) => sum + gzipSync(body).length, 0) }
  })

const bestOf = (starts: readonly Start[], key: keyof Start) => best(starts.map((each) => each[key]))

const kilobytes = (bytes: number) => `${Math.round(bytes / 1000)} kB`

declare global {
  interface Window {
    usable: Promise<number>
  }
}
