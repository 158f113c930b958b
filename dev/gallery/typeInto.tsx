import type { ReactNode } from 'react'
import { navigation } from '../../src/ui_kit/navigator/NavigationService'

/** Opens a field on a page of its own, and types into it. Each text is typed into the first input. */
export const typeInto =
  (field: ReactNode, ...texts: readonly string[]) =>
  async () => {
    void navigation.openPage(() => (
      <main id="typing" style={{ padding: 16 }} aria-busy>
        {field}
      </main>
    ))
    const input = () => document.querySelector<HTMLElement>('#typing input')
    // While the page is opening or busy, the input can't take the focus. Some fields lose their text when they get the
    // focus, so typing begins after that.
    do {
      input()?.focus()
      await new Promise((resolve) => setTimeout(resolve, 50))
    } while (!input()?.matches(':focus'))
    for (const text of texts) {
      input()?.focus()
      for (const letter of text) document.execCommand('insertText', false, letter)
    }
    document.getElementById('typing')?.removeAttribute('aria-busy')
  }
