import type { Page } from 'playwright-core'

/** Hides the page for some seconds, as if people used another application or had locked the device. */
export const leaveFor = (page: Page, seconds: number) =>
  page.evaluate((seconds) => {
    const show = (isShown: boolean) => {
      Object.defineProperty(document, 'hidden', { value: !isShown, configurable: true })
      document.dispatchEvent(new Event('visibilitychange'))
    }
    show(false)
    Date.now = () => performance.timeOrigin + performance.now() + seconds * 1000
    show(true)
  }, seconds)
