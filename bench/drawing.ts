import type { Browser } from 'playwright-core'
import type {} from './pages/rows.tsx'
import { best, onSlowPhone } from './slowPhone.ts'

/**
 * Measures how fast this machine is at the moment: how long React alone needs for a page of 500 rows. The goals for
 * waiting times are multiples of this time, so that they are valid on other machines, too.
 */
export async function timeDrawing(browser: Browser, pages: string) {
  const limit = await onSlowPhone(browser, async (page) => {
    await page.goto(`${pages}/rows.html`)
    const rounds: number[] = []
    for (let round = 0; round < 12; round++) rounds.push(await page.evaluate(() => window.drawRows()))
    return best(rounds)
  })
  return against(limit, 'React alone draws 500 rows')
}

/**
 * Returns the text for the `limit` of a `Figure`, and a function that compares a time with this limit. `limit` and
 * `time` are in milliseconds.
 */
export const against = (limit: number, what: string) => ({
  limit: `${Math.round(limit)} ms: ${what}`,
  compare: (time: number) => `${Math.round(time)} ms, ${(time / limit).toFixed(1)} times the limit`,
})
