import type { Locator } from 'playwright-core'
import { animationsEnd } from './animationsEnd.ts'

/**
 * Returns where mouse and fingers can reach the element, as soon as nothing moves any more and the page accepts taps.
 */
export async function placeOf(element: Locator) {
  await element.waitFor()
  await animationsEnd(element.page())
  for (let last = ''; ; ) {
    const place = await element.boundingBox()
    // Scrolling is no animation, so compare the place.
    if (place && last === JSON.stringify(place)) {
      const { x, y, width, height } = place
      return { x, y, middle: [x + width / 2, y + height / 2] as const }
    }
    last = JSON.stringify(place)
    await element.page().waitForTimeout(50)
  }
}
