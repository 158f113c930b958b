import type { BrowserContext, Page } from 'playwright-core'

/**
 * What the toasts of a page have said since it was opened, the latest last. They go after two seconds, and a busy
 * machine looks later: `await expect.poll(() => toastsOf(page)).toContain('Đã bỏ qua văn bản')`.
 */
export const toastsOf = (page: Page) => page.evaluate(() => window.toasts)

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
