import type { Browser } from 'playwright-core'
import type {} from './pages/reply.ts'
import { best, type Figure, onSlowPhone } from './slowPhone.ts'

/** Measures the time from the answer of a service to the records for a screen. */
export const measureReply = (browser: Browser, pages: string): Promise<Figure> =>
  onSlowPhone(browser, async (page) => {
    await page.goto(`${pages}/reply.html`)
    const rounds: { time: number; limit: number }[] = []
    for (let round = 0; round < 7; round++) rounds.push(await page.evaluate(() => window.timeReply()))
    const time = best(rounds.map((round) => round.time))
    const limit = best(rounds.map((round) => round.limit))
    return {
      what: 'enciphered reply with 5,000 rows, to records',
      measured: `${Math.round(time)} ms, ${(time / limit).toFixed(1)} times the limit`,
      goal: 'at most 3 times the limit',
      limit: `${Math.round(limit)} ms: JSON.parse and the bare deciphering`,
    }
  })
