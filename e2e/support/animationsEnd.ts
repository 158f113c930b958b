import type { Frame, Page } from 'playwright-core'

/** Waits until the page takes taps, and nothing fades or slides any more. What turns for ever, such as a busy sign, doesn't count. */
export const animationsEnd = (page: Page | Frame) =>
  page.evaluate(async () => {
    const isPassing = ({ playState, effect }: Animation) =>
      playState === 'running' && effect?.getComputedTiming().endTime !== Infinity
    // Asked again and again: an animation whose element has gone never tells that it is over.
    while (document.getAnimations().some(isPassing) || document.querySelector('[data-shield="taps"]'))
      await new Promise((resolve) => setTimeout(resolve, 20))
  })
