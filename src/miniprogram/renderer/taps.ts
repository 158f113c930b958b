import type { KeyboardEvent, MouseEvent, SyntheticEvent } from 'react'

/** A tap leaves the focus in the field where somebody types, unless it is for another field. */
export function keepFocus(event: MouseEvent) {
  if (!(event.target as Element).closest('input, textarea')) event.preventDefault()
}

const stop = (event: SyntheticEvent) => event.stopPropagation()

/** For a control that answers taps by itself: nothing around it hears of them. */
export const keepsTaps = { onClick: stop }
/** The same for one that also answers long presses or drags. */
export const keepsPresses = { ...keepsTaps, onPointerDown: stop }

/** For what a person can tap that is no button: also by its keys. The innermost one takes the tap. */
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
