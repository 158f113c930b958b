import type { Browser, Locator, Page } from 'playwright-core'
import { signIn } from '../e2e/support/signIn.ts'
import { against } from './drawing.ts'
import type {} from './pages/rows.tsx'
import { best, type Figure, onSlowPhone } from './slowPhone.ts'

/**
 * Measures the time from a tap to the next frame, for each tap of a walk through the main pages and back. The limit is
 * the time of a tap on a page that only draws 500 rows with React.
 */
export async function measureTaps(browser: Browser, app: string, pages: string): Promise<Figure> {
  const { limit, compare } = against(
    await timeBareTap(browser, pages),
    'a tap that lets React alone draw 500 rows',
  )
  const times = await onSlowPhone(browser, async (page) => {
    await page.addInitScript(watchTaps)
    await page.goto(app)
    await signIn(page, 'phuong.do')
    const rounds: number[][] = []
    for (let round = 0; round < roundsOfEach; round++) {
      const times: number[] = []
      for (const place of walk) times.push(await tap(page, place(page)))
      rounds.push(times)
    }
    return walk.map((_, index) => best(rounds.map((times) => times[index] as number)))
  })
  return {
    what: 'the slowest tap of a walk, from the finger to the next picture',
    measured: compare(Math.max(...times)),
    goal: 'at most 0.7 times the limit',
    limit,
  }
}

const roundsOfEach = 4

const timeBareTap = (browser: Browser, pages: string) =>
  onSlowPhone(browser, async (page) => {
    await page.addInitScript(watchTaps)
    await page.goto(`${pages}/rows.html`)
    const rounds: number[] = []
    for (let round = 0; round < roundsOfEach; round++) {
      await page.evaluate(() => window.clearRows())
      rounds.push(await tap(page, page.locator('#draw')))
    }
    return best(rounds)
  })

const button = (name: string | RegExp) => (page: Page) => page.getByRole('button', { name }).last()
const row = (page: Page) => page.getByRole('listitem').nth(1).getByRole('button').first()
const back = button('Quay lại')

const walk: readonly ((page: Page) => Locator)[] = [
  button('Trang chủ'),
  button('Thông tin cá nhân'),
  back,
  button(/Văn bản$/),
  button('Bộ lọc'),
  button('Đóng'),
  row,
  back,
  button('Theo dõi'),
  button('Văn bản đến'),
  button('Ký điện tử'),
  row,
  back,
  button('Khác'),
]

async function tap(page: Page, place: Locator) {
  await place.waitFor()
  // Wait, because anything that is still loading would be measured, too.
  await page.waitForLoadState('networkidle')
  await page.evaluate(() => {
    window.slowestTap = 0
  })
  await place.tap()
  // The browser reports the time with a delay.
  await page.waitForTimeout(500)
  return page.evaluate(() => window.slowestTap)
}

function watchTaps() {
  const observer = new PerformanceObserver((list) => {
    for (const entry of list.getEntries() as PerformanceEventTiming[]) {
      if (entry.interactionId) window.slowestTap = Math.max(window.slowestTap, entry.duration)
    }
  })
  const options: PerformanceObserverInit & { durationThreshold: number } = {
    type: 'event',
    durationThreshold: 16,
  }
  observer.observe(options)
}

declare global {
  interface Window {
    /** In milliseconds. Times below 16 count as 0. */
    slowestTap: number
  }
}
