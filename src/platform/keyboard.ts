/** Calls `tell` when the on-screen keyboard opens and closes. Returns a function that ends this. */
export function watchKeyboard(tell: (isOpen: boolean) => void) {
  const viewport = window.visualViewport
  if (!viewport) return () => {}
  let wasOpen = false
  const watching = new AbortController()
  const measure = () => {
    const isOpen = window.innerHeight - viewport.height * viewport.scale > leastKeyboardHeight
    if (isOpen !== wasOpen) tell(isOpen)
    wasOpen = isOpen
  }
  viewport.addEventListener('resize', measure, { signal: watching.signal })
  return () => watching.abort()
}

/** In pixels. Anything lower than this is a bar of the browser. */
const leastKeyboardHeight = 120

/**
 * Sets how much of the window is out of sight while people type: `--hidden-above` and `--hidden-below`. Safari and
 * Chrome lay the on-screen keyboard over the window, and move the window up until the field with the focus can be seen.
 */
export function followKeyboard() {
  const viewport = window.visualViewport
  const { style } = document.documentElement
  let wasOpen = false
  const follow = () => {
    if (!viewport) return
    const hidden = window.innerHeight - viewport.height
    // If people have zoomed in, the window is cut off without a keyboard.
    const isOpen = isTyping() && hidden > leastKeyboardHeight && viewport.scale <= 1
    if (!isOpen && !wasOpen) return
    const above = isOpen ? viewport.offsetTop : 0
    style.setProperty('--hidden-above', `${above}px`)
    style.setProperty('--hidden-below', `${isOpen ? hidden - above : 0}px`)
    // The dialog around the field may be lower now.
    if (!wasOpen) document.activeElement?.scrollIntoView({ block: 'nearest' })
    wasOpen = isOpen
  }
  for (const type of ['resize', 'scroll']) viewport?.addEventListener(type, follow)
}

/** Whether a field has the focus. */
export function isTyping() {
  const field = document.activeElement
  return field instanceof HTMLElement && (field.isContentEditable || field.matches('input, textarea'))
}
