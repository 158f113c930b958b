import type { LucideIcon } from 'lucide-react'
import type { ReactNode, SyntheticEvent } from 'react'
import { ignoreSecondTap } from '../busy/ignoreSecondTap'
import styles from './SwipeRow.module.css'

/**
 * A row that people push aside to see its actions. Only one row is open at a time.
 *
 *   <SwipeRow actions={[{ icon: CircleMinus, label: t('skip'), run: skip }]}>…</SwipeRow>
 */
export function SwipeRow({ actions, children }: SwipeRowProps) {
  return (
    // biome-ignore lint/a11y/noStaticElementInteractions: it only closes the other rows
    <div className={styles.row} onPointerDown={closeOthers} onFocus={closeOthers}>
      <div className={styles.content}>{children}</div>
      {actions.map(({ icon: Icon, label, tone, run }) => (
        <button
          key={label}
          type="button"
          className={styles.action}
          data-tone={tone}
          onClick={({ currentTarget }) => {
            run()
            close(currentTarget.parentElement)
            ignoreSecondTap()
          }}
        >
          <Icon size={24} aria-hidden />
          {label}
        </button>
      ))}
    </div>
  )
}

interface SwipeRowProps {
  actions: readonly RowAction[]
  children: ReactNode
}

interface RowAction {
  readonly icon: LucideIcon
  readonly label: string
  /** The colour of the button. Grey by default. */
  readonly tone?: 'red' | 'yellow'
  run(): void
}

function closeOthers({ currentTarget: touched }: SyntheticEvent) {
  for (const row of document.querySelectorAll(`.${styles.row}`)) {
    if (row !== touched && row.scrollLeft > 0) close(row)
  }
}

const close = (row: Element | null) => row?.scrollTo({ left: 0, behavior: 'smooth' })
