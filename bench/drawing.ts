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
  return {
    limit: `${Math.round(limit)} ms: React alone draws 500 rows`,
    compare: (time: number) => `${Math.round(time)} ms, ${(time / limit).toFixed(1)} times the limit`,
  }
}
