/**
 * Scrolls the strip around a button until the button is in its middle.
 *
 *   <button ref={isChosen ? bringToMiddle : undefined}>
 */
export function bringToMiddle(button: HTMLElement | null | undefined) {
  if (!button?.offsetParent) return
  // `scrollIntoView` would also scroll the page around the strip.
  const left = button.offsetLeft + (button.offsetWidth - button.offsetParent.clientWidth) / 2
  button.offsetParent.scrollTo({ left, behavior: 'smooth' })
}
