import type { Page } from 'playwright-core'

/** A finger pulls the list or page under it down, far enough to load it anew. */
export async function pullDown(page: Page) {
  const devtools = await page.context().newCDPSession(page)
  const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', ...touchPoints: { x: number; y: number }[]) =>
    devtools.send('Input.dispatchTouchEvent', { type, touchPoints })
  await touch('touchStart', { x: 200, y: 200 })
  for (let y = 210; y <= 340; y += 10) await touch('touchMove', { x: 200, y })
  await touch('touchEnd')
}
