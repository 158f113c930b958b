import type { Browser, CDPSession, Page } from 'playwright-core'

/** Opens a page for one measurement, with a quarter of this machine's speed and an empty cache. */
export async function onSlowPhone<Result>(
  browser: Browser,
  measure: (page: Page, devtools: CDPSession) => Promise<Result>,
) {
  const context = await browser.newContext({
    viewport: { width: 390, height: 844 },
    hasTouch: true,
    isMobile: true,
  })
  const page = await context.newPage()
  const devtools = await context.newCDPSession(page)
  await devtools.send('Emulation.setCPUThrottlingRate', { rate: 4 })
  const result = await measure(page, devtools)
  await context.close()
  return result
}

/** A row of the printed table. `limit` is the best possible value on this machine, measured in the same way. */
export interface Figure {
  what: string
  measured: string
  goal: string
  limit: string
}

/** Other work on the machine only makes times longer, so the shortest one is the most accurate. */
export const best = (rounds: readonly number[]) => Math.min(...rounds)
