import type { Browser, CDPSession, Page } from 'playwright-core'

/** A page with a quarter of this machine's speed and nothing in its cache, for one measurement. */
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

/** A line of the table. The limit is what nothing on this machine could beat, measured in the same way. */
export interface Figure {
  what: string
  measured: string
  goal: string
  limit: string
}

/** Other work of the machine only adds to a time: the best round is nearest to the truth. */
export const best = (rounds: readonly number[]) => Math.min(...rounds)
