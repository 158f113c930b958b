/**
 * Keeps a double tap from also pressing something that has just appeared under the finger. A transparent shield catches
 * the second tap. That is faster than `pointer-events` on the page, which would make the browser compute all styles
 * again.
 */
export function ignoreSecondTap() {
  // Unit tests run without a browser.
  if (!globalThis.document) return
  shield ??= makeShield()
  document.body.append(shield)
  clearTimeout(timer)
  timer = setTimeout(() => {
    shield?.remove()
    // The shield lets keys through, so those that were pressed meanwhile count.
    dropEarlierTaps({ andKeys: false })
  }, 250)
}

/**
 * Ignores taps that people made before now, and keys that they pressed. A busy device delivers them late, when
 * something else may lie under the finger or have the focus.
 */
export function dropEarlierTaps({ andKeys = true } = {}) {
  tapsCleared = new Event('cleared')
  if (andKeys) keysCleared = tapsCleared
  window.addEventListener('click', dropEarlier, true)
}

/** Clicks before these events are dropped. The `timeStamp` of an event can be compared with that of a click. */
let tapsCleared: Event | undefined
let keysCleared: Event | undefined

function dropEarlier(click: MouseEvent) {
  const isByKey = click.detail === 0
  const cleared = isByKey ? keysCleared : tapsCleared
  if (!cleared || click.timeStamp >= cleared.timeStamp) return
  click.preventDefault()
  click.stopImmediatePropagation()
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
