import type { Page } from 'playwright-core'

/** Scrolls a list to its start and back to the end, which makes the list load more. */
export const scrollToEnd = (page: Page) =>
  page
    .locator('[aria-posinset]')
    .filter({ visible: true })
    .last()
    .evaluate(async (row) => {
      let scroller: Element | null = row
      while (scroller && getComputedStyle(scroller).overflowY !== 'auto') scroller = scroller.parentElement
      scroller?.scrollTo(0, 0)
      for (let frame = 0; frame < 3; frame++) await new Promise(requestAnimationFrame)
      scroller?.scrollTo(0, scroller.scrollHeight)
    })
