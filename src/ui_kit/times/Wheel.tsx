import { WheelPicker } from '@ncdai/react-wheel-picker'
import '@ncdai/react-wheel-picker/style.css'
import { useLayoutEffect, useRef } from 'react'
import styles from './Wheel.module.css'

/**
 * A drum that turns under the finger, the mouse wheel and the arrow keys. It starts at `value`; to set it to
 * another one give it another `key`.
 */
export function Wheel({ label, options, value, isEndless = false, onTurned }: WheelProps) {
  const frame = useRef<HTMLDivElement>(null)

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

  return (
    <div ref={frame} className={styles.wheel} data-rwp-wrapper>
      <WheelPicker
        options={[...options]}
        // Not `value`: the drum would compare later turns with the first one.
        defaultValue={value}
        onValueChange={onTurned}
        infinite={isEndless}
        visibleCount={12}
        optionItemHeight={44}
        classNames={{ optionItem: styles.option, highlightWrapper: styles.band }}
      />
    </div>
  )
}

interface WheelProps {
  label: string
  options: readonly { value: number; label: string }[]
  value: number
  /** The first row follows the last. */
  isEndless?: boolean
  /** Once it has come to rest. */
  onTurned(value: number): void
}
