import type { Browser, CDPSession } from 'playwright-core'
import type {} from './pages/scrollToEnd.ts'
import { best, type Figure, onSlowPhone } from './slowPhone.ts'

export const measureList = (browser: Browser, address: string, rows: string): Promise<Figure> =>
  onSlowPhone(browser, async (page, devtools) => {
    await page.goto(address)
    await page.getByRole('listitem').first().waitFor()
    // The first time also compiles the code.
    await page.evaluate(() => window.scrollToEnd())
    const before = await usedMegabytes(devtools)
    const rounds: number[][] = []
    for (let round = 0; round < 4; round++) rounds.push(await page.evaluate(() => window.scrollToEnd()))
    // What the list itself makes slow is slow at the same place in each round.
    const frames = rounds[0]?.map((_, place) => best(rounds.map((round) => round[place] ?? 0))) ?? []
    const growth = Math.max(0, (await usedMegabytes(devtools)) - before)
    return {
      what: `list of ${rows}, scrolled end to end`,
      measured: `longest frame ${Math.round(Math.max(...frames))} ms, memory +${growth.toFixed(1)} MB`,
      goal: 'no frame over 50 ms, memory flat',
      limit: '17 ms: a screen shows 60 frames a second',
    }
  })

async function usedMegabytes(devtools: CDPSession) {
  await devtools.send('HeapProfiler.collectGarbage')
  return (await devtools.send('Runtime.getHeapUsage')).usedSize / 1e6
}
