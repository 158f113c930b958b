import type { Browser, Locator, Page } from 'playwright-core'
import { signIn } from '../e2e/support/signIn.ts'
import { timeDrawing } from './drawing.ts'
import { type Figure, onSlowPhone } from './slowPhone.ts'

/** From the finger to the next picture, on a walk through the main pages and back, twice. */
export async function measureTaps(browser: Browser, app: string, pages: string): Promise<Figure> {
  const { limit, compare } = await timeDrawing(browser, pages)
  const slowest = await onSlowPhone(browser, async (page) => {
    await page.addInitScript(watchTaps)
    await page.goto(app)
    await signIn(page, 'phuong.do')
    const times: number[] = []
    for (const place of [...walk, ...walk]) times.push(await tap(page, place(page)))
    const [slowest = 0] = times.sort((a, b) => a - b).slice(Math.ceil(times.length * 0.98) - 1)
    return slowest
  })
  return {
    what: 'a tap, from the finger to the next picture, 98 of 100',
    measured: compare(slowest),
    goal: 'at most 0.7 times the limit',
    limit,
  }
}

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
  // What is still on its way would be measured too.
  await page.waitForLoadState('networkidle')
  await page.evaluate(() => {
    window.slowestTap = 0
  })
  await place.tap()
  // The browser tells it a while later.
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
    /** In milliseconds; 0 below 16. */
    slowestTap: number
  }
}
