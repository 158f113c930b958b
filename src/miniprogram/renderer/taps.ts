import type { KeyboardEvent, MouseEvent, SyntheticEvent } from 'react'

/** Leaves the focus in the field where people are typing, unless they tap another field. */
export function keepFocus(event: MouseEvent) {
  if (!(event.target as Element).closest('input, textarea')) event.preventDefault()
}

const stop = (event: SyntheticEvent) => event.stopPropagation()

/** Props for a control that handles taps itself. The elements around the control then don't receive these taps. */
export const keepsTaps = { onClick: stop }
/** Like `keepsTaps`, for a control that also handles long presses or drags. */
export const keepsPresses = { ...keepsTaps, onPointerDown: stop }

/**
 * Lets people tap something that isn't a button, or press it with a key. Only the innermost such element receives the
 * tap.
 */
export function tappable(run: () => void, role: 'button' | 'link' = 'button') {
  const take = (event: SyntheticEvent) => {
    event.stopPropagation()
    run()
  }
  return {
    role,
    tabIndex: 0,
    onMouseDown: keepFocus,
    onClick: take,
    onKeyDown(event: KeyboardEvent) {
      if (event.target !== event.currentTarget || (event.key !== 'Enter' && event.key !== ' ')) return
      event.preventDefault()
      take(event)
    },
  }
}
