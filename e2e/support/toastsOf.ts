import type { BrowserContext, Page } from 'playwright-core'
import { expect } from 'vitest'

/**
 * What the toasts of a page have said since it was opened, the latest last. They go after two seconds, and a busy
 * machine looks later: `await told(page, 'Đã bỏ qua văn bản')`.
 */
export const toastsOf = (page: Page) => page.evaluate(() => window.toasts)

export async function told(page: Page, message: string) {
  await expect.poll(() => toastsOf(page), { message }).toContain(message)
  await toastArrives(page)
}

/** A tap right after it would pass for the second one of a double tap, and leave it there. */
export const toastArrives = (page: Page) => page.waitForTimeout(250)

/** `startApp` does it for every page. */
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
