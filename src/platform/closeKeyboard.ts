import { hasOnScreenKeyboard } from './hasOnScreenKeyboard'

/** Closes the on-screen keyboard, which would cover what a search has found. */
export function closeKeyboard() {
  const field = document.activeElement
  if (field instanceof HTMLElement && hasOnScreenKeyboard()) field.blur()
}
