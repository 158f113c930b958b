import type { BrowserContext, Page } from 'playwright-core'
import { expect } from 'vitest'

/**
 * Returns the messages of all toasts since the page was opened, the latest last. Toasts disappear after two seconds,
 * which is too soon for a busy machine. So wait for them with `await told(page, 'Đã bỏ qua văn bản')`.
 */
export const toastsOf = (page: Page) => page.evaluate(() => window.toasts)

export async function told(page: Page, message: string) {
  await expect.poll(() => toastsOf(page), { message }).toContain(message)
  await toastArrives(page)
}

/**
 * Waits a moment after a toast has appeared. Otherwise a tap would count as the second one of a double tap, and not
 * close the toast.
 */
export const toastArrives = (page: Page) => page.waitForTimeout(250)

/** Records the messages of all toasts for `toastsOf`. `startApp` calls this for every page. */
export const recordToasts = (context: BrowserContext) =>
  context.addInitScript(() => {
    window.toasts = []
    new MutationObserver((changes) => {
      for (const node of changes.flatMap(({ addedNodes }) => [...addedNodes])) {
        if (!(node instanceof HTMLElement && node.dataset.toast)) continue
        const title = node.querySelector('strong')?.textContent ?? ''
        window.toasts.push(node.textContent.slice(title.length))
      }
    }).observe(document, { childList: true, subtree: true })
  })

declare global {
  interface Window {
    toasts: string[]
  }
}
