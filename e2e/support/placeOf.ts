import type { Locator } from 'playwright-core'
import { animationsEnd } from './animationsEnd.ts'

/** Where mouse and fingers find the element: once nothing moves any more, and the page takes them. */
export async function placeOf(element: Locator) {
  await element.waitFor()
  await animationsEnd(element.page())
  for (let last = ''; ; ) {
    const place = await element.boundingBox()
    // What scrolls is no animation.
    if (place && last === JSON.stringify(place)) {
      const { x, y, width, height } = place
      return { x, y, middle: [x + width / 2, y + height / 2] as const }
    }
    last = JSON.stringify(place)
    await element.page().waitForTimeout(50)
  }
}
