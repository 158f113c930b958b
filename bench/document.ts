import type { Browser, Locator } from 'playwright-core'
import { signIn } from '../e2e/support/signIn.ts'
import { doorTo } from '../practice_bank/doorTo.ts'
import { timeDrawing } from './drawing.ts'
import { best, type Figure, onSlowPhone } from './slowPhone.ts'

/**
 * Measures the time from a tap on a row of the list until the first facts of the document are visible. The bank answers
 * as slowly as over a mobile line, and the application draws the page meanwhile.
 */
export async function measureDocument(
  browser: Browser,
  app: string,
  pages: string,
  bank: { origin: string },
): Promise<Figure> {
  const { limit, compare } = await timeDrawing(browser, pages)
  const own = await onSlowPhone(browser, async (page) => {
    await doorTo(() => bank).replies({ path: 'document/v1.0/detail/info', delay: 100, times: rounds })
    await page.goto(app)
    await signIn(page, 'thuy.vu')
    await page.getByRole('button', { name: /Văn bản$/ }).click()
    const openings: Opening[] = []
    for (let index = 0; index < rounds; index++) {
      const row = page.getByRole('listitem').nth(index)
      await row.waitFor()
      // Wait, because anything that is still loading would be measured, too.
      await page.waitForLoadState('networkidle')
      openings.push(await open(row))
      await page.goBack()
    }
    // Leave out the first opening, because it also compiles the code.
    return best(openings.slice(1).map(({ total, roundTrip }) => total - roundTrip))
  })
  return {
    what: 'a document, from the tap to its first facts',
    measured: `one round trip and ${compare(own)}`,
    goal: 'one round trip and 0.7 times the limit',
    limit,
  }
}

const rounds = 6

interface Opening {
  total: number
  /** How long the call for the facts takes. Both times are in milliseconds. */
  roundTrip: number
}

const open = (row: Locator): Promise<Opening> =>
  row.evaluate(async (row) => {
    performance.clearResourceTimings()
    const tapped = performance.now()
    row.querySelector('button')?.click()
    while (!document.querySelector('dl')) await new Promise(requestAnimationFrame)
    // When the next task runs, the frame with the facts has been drawn.
    await new Promise((resolve) => setTimeout(resolve))
    const total = performance.now() - tapped
    const call = performance.getEntriesByType('resource').find(({ name }) => name.endsWith('/detail/info'))
    return { total, roundTrip: call?.duration ?? 0 }
  })
