/** Tells when the on-screen keyboard comes and goes. Gives what ends that. A device with keys of its own has none. */
export function watchKeyboard(tell: (isOpen: boolean) => void) {
  const viewport = window.visualViewport
  if (!viewport) return () => {}
  let wasOpen = false
  const watching = new AbortController()
  const measure = () => {
    const isOpen = window.innerHeight - viewport.height * viewport.scale > smallest
    if (isOpen !== wasOpen) tell(isOpen)
    wasOpen = isOpen
  }
  viewport.addEventListener('resize', measure, { signal: watching.signal })
  return () => watching.abort()
}

/** No keyboard is lower, and no bar of a browser higher. In pixels. */
const smallest = 120
