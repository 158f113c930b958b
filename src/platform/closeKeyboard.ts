import { hasOnScreenKeyboard } from './hasOnScreenKeyboard'

/** Whoever has searched wants to see what was found, not the on-screen keyboard over it. */
export function closeKeyboard() {
  const field = document.activeElement
  if (field instanceof HTMLElement && hasOnScreenKeyboard()) field.blur()
}
