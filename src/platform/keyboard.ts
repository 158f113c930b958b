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
