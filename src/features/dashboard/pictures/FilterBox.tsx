import { ChevronDown } from 'lucide-react'
import { type ReactNode, useState } from 'react'
import styles from './FilterBox.module.css'

/** Shows what is chosen; a tap opens what can be chosen below it. */
export function FilterBox({ title, value, onOpen, children }: FilterBoxProps) {
  const [isOpen, setOpen] = useState(false)
  const toggle = () => {
    if (!isOpen) onOpen?.()
    setOpen(!isOpen && children !== undefined)
  }
  return (
    <section className={styles.filter}>
      <h2>{title}</h2>
      <button
        type="button"
        className={styles.box}
        aria-label={`${title} ${value}`}
        aria-expanded={children ? isOpen : undefined}
        aria-haspopup={children ? undefined : 'dialog'}
        onClick={toggle}
      >
        <span>{value}</span>
        <ChevronDown size={20} aria-hidden />
      </button>
      {isOpen && <div className={styles.choices}>{children?.(() => setOpen(false))}</div>}
    </section>
  )
}

interface FilterBoxProps {
  title: string
  value: string
  onOpen?(): void
  /** Without it `onOpen` shows what can be chosen. */
  children?(close: () => void): ReactNode
}
