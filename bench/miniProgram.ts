import type { Browser } from 'playwright-core'
import { openParley } from '../e2e/support/parley.ts'
import { signIn } from '../e2e/support/signIn.ts'
import { timeDrawing } from './drawing.ts'
import { best, type Figure, onSlowPhone } from './slowPhone.ts'

/** Measures the time from the tap on Parley until its first page is visible. This includes loading its code. */
export async function measureMiniProgram(browser: Browser, app: string, pages: string): Promise<Figure> {
  const { limit, compare } = await timeDrawing(browser, pages)
  const times: number[] = []
  for (let round = 0; round < 3; round++) {
    const time = await onSlowPhone(browser, async (page) => {
      await page.goto(app)
      await signIn(page, 'anna.b')
      await page.waitForLoadState('networkidle')
      const tapped = Date.now()
      await openParley(page)
      return Date.now() - tapped
    })
    times.push(time)
  }
  return {
    what: 'a mini-program, from the tap to its first page',
    measured: compare(best(times)),
    goal: 'at most 7 times the limit',
    limit,
  }
}
