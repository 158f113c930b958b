/**
 * Scrolls the strip around a button until the button is in its middle, and again when their sizes change.
 *
 *   <button ref={isChosen ? bringToMiddle : undefined}>
 */
export function bringToMiddle(button: HTMLElement | null) {
  const strip = button?.parentElement
  if (!strip) return undefined
  const sizes = new ResizeObserver(() => {
    // `scrollIntoView` would also scroll the page around the strip.
    const left = button.offsetLeft + (button.offsetWidth - strip.clientWidth) / 2
    strip.scrollTo({ left, behavior: 'smooth' })
  })
  // A strip on a hidden page reports no changes of its size, so the whole window is observed, too.
  for (const element of [button, strip, document.documentElement]) sizes.observe(element)
  return () => sizes.disconnect()
}
