import type { Browser, CDPSession } from 'playwright-core'
import { timeDrawing } from './drawing.ts'
import type {} from './pages/scrollToEnd.ts'
import { best, type Figure, onSlowPhone } from './slowPhone.ts'

export async function measureList(
  browser: Browser,
  pages: string,
  name: string,
  rows: string,
): Promise<Figure> {
  const { limit, compare } = await timeDrawing(browser, pages)
  const { frame, growth } = await onSlowPhone(browser, async (page, devtools) => {
    await page.goto(`${pages}/${name}.html`)
    await page.getByRole('listitem').first().waitFor()
    // The first round isn't measured, because it also compiles the code.
    await page.evaluate(() => window.scrollToEnd())
    const before = await usedMegabytes(devtools)
    const rounds: number[][] = []
    for (let round = 0; round < 4; round++) rounds.push(await page.evaluate(() => window.scrollToEnd()))
    // Take the best time of each frame, because only a slow list makes the same frame slow in every round.
    const frames = rounds[0]?.map((_, place) => best(rounds.map((round) => round[place] ?? 0))) ?? []
    const growth = Math.max(0, (await usedMegabytes(devtools)) - before)
    return { frame: Math.max(...frames), growth }
  })
  return {
    what: `list of ${rows}, scrolled end to end`,
    measured: `longest frame ${compare(frame)}, memory +${growth.toFixed(1)} MB`,
    goal: 'no frame over 0.4 times the limit, memory flat',
    limit,
  }
}

async function usedMegabytes(devtools: CDPSession) {
  await devtools.send('HeapProfiler.collectGarbage')
  return (await devtools.send('Runtime.getHeapUsage')).usedSize / 1e6
}
