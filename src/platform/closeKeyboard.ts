/** Whoever has searched wants to see what was found, not the on-screen keyboard over it. */
export function closeKeyboard() {
  const field = document.activeElement
  if (field instanceof HTMLElement && matchMedia('(hover: none)').matches) field.blur()
}
