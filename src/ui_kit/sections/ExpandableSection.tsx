import type { LucideIcon } from 'lucide-react'
import type { ReactNode } from 'react'
import { Disclosure, type DisclosureProps } from './Disclosure'
import styles from './ExpandableSection.module.css'
import { useOpenFlag } from './useOpenFlag'

/** A titled part of a page that opens and closes. */
export function ExpandableSection({ title, children, ...settings }: ExpandableSectionProps) {
  const { icon: Icon, count, trailing, initiallyExpanded = true, contentKey, onExpanded, ...looks } = settings
  const [isOpen, setOpen] = useOpenFlag(initiallyExpanded, contentKey)
  return (
    <Disclosure
      header={
        <div className={styles.header}>
          {Icon && <Icon size={20} aria-hidden />}
          <h2 className={styles.title}>
            {title}
            {count !== undefined && <span className={styles.count}> ({count})</span>}
          </h2>
          {trailing}
        </div>
      }
      isOpen={isOpen}
      onToggle={(next) => {
        setOpen(next)
        if (next) onExpanded?.()
      }}
      {...looks}
      milliseconds={500}
    >
      {children}
    </Disclosure>
  )
}

interface ExpandableSectionProps extends Pick<DisclosureProps, 'opensBy' | 'isEmpty'> {
  icon?: LucideIcon
  title: string
  /** Behind the title, in parentheses. */
  count?: number | string
  /** At the end of the title row. */
  trailing?: ReactNode
  initiallyExpanded?: boolean
  /**
   * Identifies the content: the id of a document, a number of entries. When it changes, a section that was open at
   * first opens again.
   */
  contentKey?: string | number
  /** Called each time the section opens. */
  onExpanded?(): void
  children: ReactNode
}
