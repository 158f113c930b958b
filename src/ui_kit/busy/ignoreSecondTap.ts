/**
 * Keeps the second tap of a double tap from pressing what has just appeared under the finger. A transparent shield
 * takes it. That is faster than `pointer-events` on the page, which would make the browser compute all styles again.
 */
export function ignoreSecondTap() {
  // Unit tests run without a browser.
  if (!globalThis.document) return
  shield ??= makeShield()
  document.body.append(shield)
  clearTimeout(timer)
  timer = setTimeout(() => {
    shield?.remove()
    dropEarlierTaps()
  }, 250)
}

/**
 * Ignores taps that people made before now. A busy device delivers them late, when something else may lie under the
 * finger.
 */
export function dropEarlierTaps() {
  cleared = new Event('cleared')
  window.addEventListener('click', dropEarlier, true)
}

/** An event, because its time stamp comes from the same clock as those of the taps. */
let cleared: Event | undefined

function dropEarlier(tap: MouseEvent) {
  if (!cleared || cleared.timeStamp <= tap.timeStamp) return
  tap.preventDefault()
  tap.stopImmediatePropagation()
}

let shield: HTMLElement | undefined
let timer: ReturnType<typeof setTimeout> | undefined

function makeShield() {
  const element = document.createElement('div')
  element.dataset.shield = 'taps'
  // Safari knows `user-select` by this name only.
  Object.assign(element.style, {
    position: 'fixed',
    inset: '0',
    zIndex: '2147483647',
    webkitUserSelect: 'none',
  })
  return element
}
