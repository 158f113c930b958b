import type { Page } from 'playwright-core'
import { fingersOn } from './fingersOn.ts'

/** A finger pulls the list or page under it down, far enough to load it anew. */
export async function pullDown(page: Page) {
  const fingers = await fingersOn(page)
  await fingers([[200, 200]], [[200, 340]])
}
