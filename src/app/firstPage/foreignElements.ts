/** Called when nothing but the page itself stands there. */
export function rememberElements(page: Element) {
  window.firstElements = new Set(page.querySelectorAll('*'))
}

/**
 * What extensions of the browser have put between them, such as the buttons of password managers, would make React draw
 * the page anew, without what people have typed.
 */
export function removeForeignElements(page: Element) {
  for (const element of page.querySelectorAll('*')) {
    if (!window.firstElements?.has(element)) element.remove()
  }
}

declare global {
  interface Window {
    /** Of the page that people saw before the application had come. */
    firstElements?: ReadonlySet<Element>
  }
}
