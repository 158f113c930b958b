import { gzipSync } from 'node:zlib'
import type { Browser, Response } from 'playwright-core'
import { best, type Figure, onSlowPhone } from './slowPhone.ts'

/**
 * Measures the time from a start with an empty cache until people can fill in the login form, and until its button has
 * an effect.
 */
export async function measureStart(browser: Browser, app: string, pages: string): Promise<Figure[]> {
  const starts: Start[] = []
  const limits: Start[] = []
  // Measure the application and the bare React page in turns, so that other work on the machine slows both.
  for (let round = 0; round < 9; round++) {
    starts.push(await start(browser, app))
    limits.push(await start(browser, `${pages}/react.html`))
  }
  const times = (key: 'usable' | 'answered') => {
    const [time, limit] = [bestOf(starts, key), bestOf(limits, key)]
    return {
      measured: `${Math.round(time)} ms, ${(time / limit).toFixed(2)} times the limit`,
      limit: `${Math.round(limit)} ms: a page that only mounts React`,
    }
  }
  return [
    {
      what: 'script needed before the login screen can be used',
      measured: `${kilobytes(bestOf(starts, 'bytes'))} compressed`,
      goal: 'at most 110 kB',
      limit: `${kilobytes(bestOf(limits, 'bytes'))}: React alone`,
    },
    {
      what: 'cold start to a usable login screen',
      goal: 'at most 1.3 times the limit',
      ...times('usable'),
    },
    {
      what: 'cold start to the answer, when its button is pressed at once',
      goal: 'before the form can be filled',
      ...times('answered'),
    },
  ]
}

/** Milliseconds until people can fill in the form, and until its button has an effect. */
interface Start {
  usable: number
  answered: number
  /** The compressed size of the scripts that had loaded when the form could be filled in. */
  bytes: number
}

const start = (browser: Browser, address: string): Promise<Start> =>
  onSlowPhone(browser, async (page) => {
    const scripts: Response[] = []
    page.on('response', (response) => {
      if (response.request().resourceType() === 'script') scripts.push(response)
    })
    await page.addInitScript(() => {
      const shown = (selector: string) =>
        new Promise<number>((resolve) => {
          const watch = new MutationObserver(() => {
            if (!document.querySelector(selector)) return
            watch.disconnect()
            // When the next task runs, the frame with the element has been drawn.
            requestAnimationFrame(() => setTimeout(() => resolve(performance.now())))
          })
          watch.observe(document, { childList: true, subtree: true })
        })
      window.usable = shown('button, input')
      window.answered = shown('[role="alert"]')
      void window.usable.then(() => document.querySelector<HTMLElement>('[type="submit"]')?.click())
    })
    await page.goto(address)
    const [usable, answered] = await page.evaluate(() => Promise.all([window.usable, window.answered]))
    const loaded = await page.evaluate((usable) => {
      const isNeeded = ({ startTime, duration }: PerformanceEntry) => startTime + duration <= usable
      return performance
        .getEntriesByType('resource')
        .filter(isNeeded)
        .map(({ name }) => name)
    }, usable)
    const needed = scripts.filter((script) => loaded.includes(script.url()))
    const bodies = await Promise.all(needed.map((script) => script.body()))
    return { usable, answered, bytes: bodies.reduce((sum, body) => sum + gzipSync(body).length, 0) }
  })

const bestOf = (starts: readonly Start[], key: keyof Start) => best(starts.map((each) => each[key]))

const kilobytes = (bytes: number) => `${Math.round(bytes / 1000)} kB`

declare global {
  interface Window {
    usable: Promise<number>
    answered: Promise<number>
  }
}
