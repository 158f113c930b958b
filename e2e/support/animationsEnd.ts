import type { Frame, Page } from 'playwright-core'

/** Waits until nothing fades or slides any more. What turns for ever, such as a busy sign, doesn't count. */
export const animationsEnd = (page: Page | Frame) =>
  page.evaluate(async () => {
    const passing = () =>
      document
        .getAnimations()
        .filter(
          (each) => each.playState === 'running' && each.effect?.getComputedTiming().endTime !== Infinity,
        )
    while (passing().length > 0) await Promise.allSettled(passing().map((animation) => animation.finished))
  })
