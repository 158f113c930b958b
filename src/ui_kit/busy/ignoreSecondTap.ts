/** The second tap of a double tap must not hit what has just appeared under the finger. */
export const ignoreSecondTap = () =>
  document.body.animate({ pointerEvents: ['none', 'none'], userSelect: ['none', 'none'] }, 250)
