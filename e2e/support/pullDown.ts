import type { Page } from 'playwright-core'
import { fingersOn } from './fingersOn.ts'

/** Pulls the list or page down with a finger, far enough to reload it. */
export async function pullDown(page: Page) {
  const fingers = await fingersOn(page)
  await fingers([[200, 200]], [[200, 340]])
}
