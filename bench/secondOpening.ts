import type { Browser } from 'playwright-core'
import { signIn } from '../e2e/support/signIn.ts'
import { timeDrawing } from './drawing.ts'
import { best, type Figure, onSlowPhone } from './slowPhone.ts'

/**
 * Measures the time from the tap on a file until its first page is visible. People have read the file before, and the
 * phone is offline.
 */
export async function measureSecondOpening(browser: Browser, app: string, pages: string): Promise<Figure> {
  const { limit, compare } = await timeDrawing(browser, pages)
  const time = await onSlowPhone(browser, async (page) => {
    await page.goto(app)
    await signIn(page, 'thuy.vu')
    await page.getByRole('button', { name: /Văn bản$/ }).click()
    await page.getByRole('listitem').filter({ hasText: '5021 - ' }).getByRole('button').first().click()
    const file = page.getByRole('button', { name: 'Quy chế quản lý văn bản.pdf' }).last()
    const open = () =>
      file.evaluate(async (file) => {
        const tapped = performance.now()
        ;(file as HTMLElement).click()
        while (!document.querySelector('[data-pages] canvas')) await new Promise(requestAnimationFrame)
        return performance.now() - tapped
      })
    await open()
    await page.context().setOffline(true)
    const times: number[] = []
    for (let round = 0; round < 5; round++) {
      await page.goBack()
      await page.locator('[data-pages]').waitFor({ state: 'detached' })
      times.push(await open())
    }
    return best(times)
  })
  return {
    what: 'a file that was opened before, from the tap to its first page',
    measured: `no request, ${compare(time)}`,
    goal: 'no request, at most 1.5 times the limit',
    limit,
  }
}
