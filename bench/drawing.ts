import type { Browser } from 'playwright-core'
import type {} from './pages/rows.tsx'
import { best, onSlowPhone } from './slowPhone.ts'

/**
 * How fast this machine is at the moment: what React alone takes for a page of 500 rows. Goals that are meant for people's
 * patience are told in it, so that they hold on the next machine, too.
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

/** For a `Figure`: its limit, and a time told in it. Both in milliseconds. */
export const against = (limit: number, what: string) => ({
  limit: `${Math.round(limit)} ms: ${what}`,
  compare: (time: number) => `${Math.round(time)} ms, ${(time / limit).toFixed(1)} times the limit`,
})
