import type { LucideIcon } from 'lucide-react'
import type { ReactNode } from 'react'
import { Disclosure, type DisclosureProps } from './Disclosure'
import styles from './ExpandableSection.module.css'
import { useOpenFlag } from './useOpenFlag'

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
  /** Shown after the title, in parentheses. */
  count?: number | string
  /** At the end of the title row. */
  trailing?: ReactNode
  initiallyExpanded?: boolean
  /**
   * Identifies the content, such as the id of a document or the number of entries. When it changes, a section that was
   * open at first opens again.
   */
  contentKey?: string | number
  onExpanded?(): void
  children: ReactNode
}
