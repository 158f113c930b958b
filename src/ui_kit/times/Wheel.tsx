import { WheelPicker } from '@ncdai/react-wheel-picker'
import '@ncdai/react-wheel-picker/style.css'
import { type TouchEvent, useEffect, useEffectEvent, useLayoutEffect, useRef, useState } from 'react'
import { flushSync } from 'react-dom'
import { equal } from '../../models/equality'
import styles from './Wheel.module.css'

/**
 * A drum that people turn with a finger, the mouse wheel or the arrow keys. It shows `value`. While the drum is
 * turning, a new value or new options wait until it has stopped. If people press a button meanwhile, the drum stops at
 * the row that it shows, because they mean that row.
 */
export function Wheel({ label, options, value, isEndless = false, onTurned }: WheelProps) {
  const frame = useRef<HTMLDivElement>(null)
  // With another array of options, even an equal one, the library turns back to the first value. So the state keeps the
  // array.
  const [drum, setDrum] = useState({ options: [...options], value, number: 0 })

  useLayoutEffect(() => {
    const isAsGiven = drum.value === value && equal(drum.options, options)
    const place = drum.options.findIndex((option) => option.value === drum.value)
    if (isAsGiven || !frame.current || turnedRows(frame.current) !== place) return
    setDrum({ options: [...options], value, number: drum.number + 1 })
  })

  // Describes the drum to screen readers, because the library doesn't.
  useLayoutEffect(() => {
    const drum = frame.current?.querySelector('[data-rwp]')
    const told = {
      role: 'spinbutton',
      'aria-label': label,
      'aria-valuemin': String(options[0]?.value),
      'aria-valuemax': String(options.at(-1)?.value),
      'aria-valuenow': String(value),
      'aria-valuetext': options.find((option) => option.value === value)?.label ?? '',
    }
    for (const [name, text] of Object.entries(told)) drum?.setAttribute(name, text)
    for (const list of drum?.querySelectorAll('ul') ?? []) list.setAttribute('aria-hidden', 'true')
  })

  /** Draws the new value at once, because a pressed button or another drum may need it immediately. */
  const tell = useEffectEvent((turnedTo: number, number = drum.number) => {
    // Another drum may have stopped at the same moment, and replaced this one.
    if (!frame.current) return
    flushSync(() => {
      setDrum({ ...drum, value: turnedTo, number })
      onTurned(turnedTo)
    })
  })
  const stop = useEffectEvent(({ target }: Event) => {
    if (!frame.current || (target as Element).closest('[data-rwp]')) return
    const { length } = drum.options
    const rows = turnedRows(frame.current)
    const row = Math.round(rows)
    const shown = drum.options[isEndless ? row % length : Math.min(Math.max(row, 0), length - 1)]
    if (!shown || (shown.value === value && Number.isInteger(rows))) return
    tell(shown.value, drum.number + 1)
  })
  useEffect(() => {
    const ending = new AbortController()
    for (const press of ['pointerdown', 'click']) {
      window.addEventListener(press, stop, { capture: true, signal: ending.signal })
    }
    return () => ending.abort()
  }, [])

  return (
    <div
      ref={frame}
      className={styles.wheel}
      data-rwp-wrapper
      onTouchStartCapture={followOwnFinger}
      onTouchMoveCapture={followOwnFinger}
    >
      <WheelPicker
        key={drum.number}
        options={drum.options}
        // With `value` instead, the library would compare later turns with the first value.
        defaultValue={drum.value}
        onValueChange={(turnedTo) => queueMicrotask(() => tell(turnedTo))}
        infinite={isEndless}
        visibleCount={12}
        optionItemHeight={rowHeight}
        classNames={{ optionItem: styles.option, highlightWrapper: styles.band }}
      />
    </div>
  )
}

const rowHeight = 44

/**
 * Hides fingers on other drums from the library, which follows the first finger on the screen. The list is copied,
 * because Firefox soon empties its own.
 */
function followOwnFinger({ nativeEvent }: TouchEvent) {
  Object.defineProperty(nativeEvent, 'touches', { value: [...nativeEvent.targetTouches] })
}

/** Returns by how many rows the drum is turned, also while it moves. */
function turnedRows(frame: HTMLElement) {
  const band = frame.querySelector('[data-rwp-highlight-list]') as HTMLElement
  return -new DOMMatrixReadOnly(getComputedStyle(band).transform).m42 / rowHeight
}

interface WheelProps {
  label: string
  options: readonly { value: number; label: string }[]
  value: number
  /** The first row follows the last. */
  isEndless?: boolean
  /** Called when the drum has come to rest, or was stopped. */
  onTurned(value: number): void
}
