import axe from 'axe-core'
import type { Frame, Page } from 'playwright-core'
import { expect } from 'vitest'
import { takePicture } from './takePicture.ts'

/**
 * Fails with what a person with a screen reader, a keyboard or weak eyes would stumble over. Journeys call it
 * on each screen they pass; with PICTURES=1 in the environment they leave a picture of each in output/.
 */
export async function expectAccessible(page: Page | Frame) {
  if (!(await page.evaluate(() => 'axe' in window))) await page.evaluate(axe.source)
  const violations = await page.evaluate(async () => {
    // Half faded in, a text has too little contrast.
    const passing = () =>
      document
        .getAnimations()
        .filter(
          (each) => each.playState === 'running' && each.effect?.getComputedTiming().endTime !== Infinity,
        )
    while (passing().length > 0) await Promise.allSettled(passing().map((animation) => animation.finished))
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
