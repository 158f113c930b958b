/**
 * The second tap of a double tap must not hit what has just appeared under the finger. It hits a shield: to change how
 * the page itself takes taps would cost a new look at the styles of everything on it.
 */
export function ignoreSecondTap() {
  // Controllers run without a browser, too.
  if (!globalThis.document) return
  shield ??= makeShield()
  document.body.append(shield)
  clearTimeout(timer)
  timer = setTimeout(() => {
    shield?.remove()
    dropEarlierTaps()
  }, 250)
}

/** A busy device hands a tap over late. It was made for what lay there then, not for what has come to light since. */
export function dropEarlierTaps() {
  cleared = new Event('cleared')
  window.addEventListener('click', dropEarlier, true)
}

/** Tells the time by the same clock as the taps. */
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
