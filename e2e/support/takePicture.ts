import { join } from 'node:path'
import type { Page } from 'playwright-core'
import { expect } from 'vitest'

let taken = 0

/** Saves a picture for people to look at: output/TEST-NUMBER.png. */
export function takePicture(page: Page) {
  const test = `${expect.getState().currentTestName}`.replaceAll(/[^\p{L}\d]+/gu, '-')
  taken += 1
  return page.screenshot({ path: join('output', `${test}-${taken}.png`) })
}
