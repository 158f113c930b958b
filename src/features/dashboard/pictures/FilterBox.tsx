import { ChevronDown } from 'lucide-react'
import { type ReactNode, useState } from 'react'
import { ignoreSecondTap } from '../../../ui_kit/busy/ignoreSecondTap'
import { bringIntoSight } from '../../../ui_kit/forms/bringIntoSight'
import styles from './FilterBox.module.css'

/** Shows the current choice. A tap opens the options below it. */
export function FilterBox({ title, value, isOpenAtFirst = false, onOpen, children }: FilterBoxProps) {
  const [isOpen, setOpen] = useState(isOpenAtFirst)
  const toggle = () => {
    if (!isOpen) onOpen?.()
    setOpen(!isOpen)
  }
  const close = () => {
    // The boxes below move up, so a second tap would open one of them.
    ignoreSecondTap()
    setOpen(false)
  }
  return (
    <section className={styles.filter}>
      <h2>{title}</h2>
      <button
        type="button"
        className={styles.box}
        aria-label={`${title} ${value}`}
        aria-expanded={isOpen}
        onClick={toggle}
      >
        <span>{value}</span>
        <ChevronDown size={20} aria-hidden />
      </button>
      {isOpen && (
        <div ref={bringIntoSight} className={styles.choices}>
          {children(close)}
        </div>
      )}
    </section>
  )
}

interface FilterBoxProps {
  title: string
  value: string
  isOpenAtFirst?: boolean
  onOpen?(): void
  children(close: () => void): ReactNode
}
