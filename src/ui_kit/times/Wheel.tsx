import { WheelPicker } from '@ncdai/react-wheel-picker'
import '@ncdai/react-wheel-picker/style.css'
import { type TouchEvent, useEffect, useEffectEvent, useLayoutEffect, useRef, useState } from 'react'
import { flushSync } from 'react-dom'
import { equal } from '../../models/equality'
import styles from './Wheel.module.css'

/**
 * A drum that turns under the finger, the mouse wheel and the arrow keys. It stands at `value`. While it turns nothing that
 * is drawn anew moves it: another value, or other options, count once it has come to rest. Whoever presses a button means
 * what the drum shows, so there it stops.
 */
export function Wheel({ label, options, value, isEndless = false, onTurned }: WheelProps) {
  const frame = useRef<HTMLDivElement>(null)
  // The library turns back to where it began when it is given other options, also when they say the same.
  const [drum, setDrum] = useState({ options: [...options], value, number: 0 })

  useLayoutEffect(() => {
    const isAsGiven = drum.value === value && equal(drum.options, options)
    const place = drum.options.findIndex((option) => option.value === drum.value)
    if (isAsGiven || !frame.current || turnedRows(frame.current) !== place) return
    setDrum({ options: [...options], value, number: drum.number + 1 })
  })

  // The drum itself tells screen readers nothing.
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

  /** Drawn at once: another drum that comes to rest, and the button that is pressed, find this value there. */
  const tell = useEffectEvent((turnedTo: number, number = drum.number) => {
    // Another drum, resting at the same moment, may have taken this one's place.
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
        // Not `value`: the drum would compare later turns with the first one.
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

/** The library looks at the first finger on the screen, which may turn another drum. Firefox empties its own list soon. */
function followOwnFinger({ nativeEvent }: TouchEvent) {
  Object.defineProperty(nativeEvent, 'touches', { value: [...nativeEvent.targetTouches] })
}

/** How far the drum is turned, also while it moves. */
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
  /** Once it has come to rest, or is stopped. */
  onTurned(value: number): void
}
