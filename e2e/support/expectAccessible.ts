import axe from 'axe-core'
import type { Frame, Page } from 'playwright-core'
import { expect } from 'vitest'
import { animationsEnd } from './animationsEnd.ts'
import { takePicture } from './takePicture.ts'

/**
 * Fails if the page has obstacles for people with a screen reader, a keyboard or weak eyes. Tests call this on each
 * screen that they open. With PICTURES=1 in the environment, it also saves a picture of each screen in output/.
 */
export async function expectAccessible(page: Page | Frame) {
  if (!(await page.evaluate(() => 'axe' in window))) await page.evaluate(axe.source)
  // A text that is still fading in has too little contrast.
  await animationsEnd(page)
  const violations = await page.evaluate(async () => {
    const found = await window.axe.run({ resultTypes: ['violations'] })
    return found.violations.flatMap(({ help, nodes }) =>
      nodes.map((node) => `${help}: ${node.html}\n${node.failureSummary}`),
    )
  })
  if (process.env.PICTURES) await takePicture('page' in page ? page.page() : page)
  expect(violations).toEqual([])
}

declare global {
  interface Window {
    axe: typeof axe
  }
}
