import type { Frame, Page } from 'playwright-core'

/** Waits until the page accepts taps, and all animations have ended. Endless ones, such as a busy sign, don't count. */
export const animationsEnd = (page: Page | Frame) =>
  page.evaluate(async () => {
    const isPassing = ({ playState, effect }: Animation) =>
      playState === 'running' && effect?.getComputedTiming().endTime !== Infinity
    // This has to poll, because an animation never reports its end if its element was removed.
    while (document.getAnimations().some(isPassing) || document.querySelector('[data-shield="taps"]'))
      await new Promise((resolve) => setTimeout(resolve, 20))
  })
