import { WheelPicker } from '@ncdai/react-wheel-picker'
import '@ncdai/react-wheel-picker/style.css'
import { useEffect, useEffectEvent, useLayoutEffect, useRef, useState } from 'react'
import { flushSync } from 'react-dom'
import styles from './Wheel.module.css'

/**
 * A drum that turns under the finger, the mouse wheel and the arrow keys. It starts at `value`; to set it to
 * another one give it another `key`. Whoever presses a button means what the drum shows, so there it stops.
 */
export function Wheel({ label, options, value, isEndless = false, onTurned }: WheelProps) {
  const frame = useRef<HTMLDivElement>(null)
  const [stops, setStops] = useState(0)

  // The drum itself tells screen readers nothing.
  useLayoutEffect(() => {
    const drum = frame.current?.querySelector('[data-rwp]')
    const told = {
      role: 'spinbutton',
      'aria-label': label,
      'aria-valuenow': String(value),
      'aria-valuetext': options.find((option) => option.value === value)?.label ?? '',
    }
    for (const [name, text] of Object.entries(told)) drum?.setAttribute(name, text)
    for (const list of drum?.querySelectorAll('ul') ?? []) list.setAttribute('aria-hidden', 'true')
  })

  /** Drawn at once: another drum that comes to rest, and the button that is pressed, find this value there. */
  const tell = useEffectEvent((turnedTo: number) => flushSync(() => onTurned(turnedTo)))
  const stop = useEffectEvent(({ target }: Event) => {
    if (!frame.current || (target as Element).closest('[data-rwp]')) return
    const rows = turnedRows(frame.current)
    const row = Math.round(rows)
    const shown = options[isEndless ? row % options.length : Math.min(Math.max(row, 0), options.length - 1)]
    if (!shown || (shown.value === value && Number.isInteger(rows))) return
    setStops(stops + 1)
    tell(shown.value)
  })
  useEffect(() => {
    const ending = new AbortController()
    for (const press of ['pointerdown', 'click']) {
      window.addEventListener(press, stop, { capture: true, signal: ending.signal })
    }
    return () => ending.abort()
  }, [])

  return (
    <div ref={frame} className={styles.wheel} data-rwp-wrapper>
      <WheelPicker
        key={stops}
        options={[...options]}
        // Not `value`: the drum would compare later turns with the first one.
        defaultValue={value}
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
