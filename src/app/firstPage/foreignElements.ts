/** Remembers which elements belong to the page. Called before extensions of the browser can add others. */
export function rememberElements(page: Element) {
  window.firstElements = new Set(page.querySelectorAll('*'))
}

/**
 * Removes what extensions have added, such as the buttons of password managers. Otherwise React would draw the page
 * anew, and lose what people have typed.
 */
export function removeForeignElements(page: Element) {
  for (const element of page.querySelectorAll('*')) {
    if (!window.firstElements?.has(element)) element.remove()
  }
}

declare global {
  interface Window {
    /** The elements of the sign-in page that the build has drawn. */
    firstElements?: ReadonlySet<Element>
  }
}
