import type { Page } from 'playwright-core'
import { type Size, sizes } from './startApp.ts'

/** Makes the window as large as a phone or tablet, as if people unfold their device. Waits for the other layout. */
export async function resizeTo(page: Page, size: Size) {
  await page.setViewportSize(sizes[size].viewport)
  await page.locator(`html[data-layout=${size}]`).waitFor({ state: 'attached' })
}
