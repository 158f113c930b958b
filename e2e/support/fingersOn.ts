import type { Page } from 'playwright-core'
import { animationsEnd } from './animationsEnd.ts'

type Place = readonly [x: number, y: number]

/**
 * Returns a function that puts fingers down, moves them and lifts them:
 * `(await fingersOn(page))([[200, 200]], [[200, 340]])`. With `{ pressed: 600 }` they rest for 600 milliseconds before
 * they move.
 */
export async function fingersOn(page: Page) {
  // A page that has just opened ignores fingers for a moment.
  await animationsEnd(page)
  const devtools = await page.context().newCDPSession(page)
  const send = (type: 'touchStart' | 'touchMove' | 'touchEnd', places: readonly Place[] = []) =>
    devtools.send('Input.dispatchTouchEvent', {
      type,
      touchPoints: places.map(([x, y], id) => ({ x, y, id })),
    })
  return async (from: readonly Place[], to: readonly Place[], { pressed = 0 } = {}) => {
    await send('touchStart', from)
    await page.waitForTimeout(pressed)
    for (let step = 1; step <= 15; step++) {
      const between = (start: number, end = start) => start + ((end - start) * step) / 15
      await send(
        'touchMove',
        from.map(([x, y], finger) => [between(x, to[finger]?.[0]), between(y, to[finger]?.[1])]),
      )
    }
    await send('touchEnd')
  }
}
