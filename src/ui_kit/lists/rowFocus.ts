import type { KeyboardEvent } from 'react'

/** Moves the focus to the next or previous row, if an arrow key was pressed in `row`. */
export function moveByArrowKey(event: KeyboardEvent, row: Element | null | undefined) {
  const isDown = event.key === 'ArrowDown'
  if (!row || !(isDown || event.key === 'ArrowUp') || (event.target as Element).matches(takesArrows)) return
  event.preventDefault()
  focusRow(isDown ? row.nextElementSibling : row.previousElementSibling)
}

export const focusRow = (row: Element | null | undefined) => row && stopsOf(row)[0]?.focus()

/** Returns the elements of a row at which the Tab key stops. The row may be a button itself. */
export const stopsOf = (row: Element) =>
  [row as HTMLElement, ...row.querySelectorAll<HTMLElement>('*')].filter(
    (stop) =>
      stop.matches('a, button, input, textarea, [tabindex]') &&
      stop.tabIndex >= 0 &&
      !stop.matches(':disabled'),
  )

const takesArrows = 'input:not([type="checkbox"]), textarea, select'
