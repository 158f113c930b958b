import { type ReactNode, useState } from 'react'
import { useTexts } from '../texts/LanguageController'
import styles from './CollapsibleSection.module.css'
import { Disclosure, type DisclosureLooks } from './Disclosure'

/** A framed list that opens and closes, and shows its rows ten at a time. */
export function CollapsibleSection({ title, rows, ...settings }: CollapsibleSectionProps) {
  const { total = 0, loadMore, initiallyExpanded = false, onToggled, arrowSide } = settings
  const t = useTexts()
  const [isOpen, setOpen] = useState(initiallyExpanded)
  const [pages, setPages] = useState(1)
  const [isLoading, setLoading] = useState(false)
  const shown = rows.slice(0, pages * 10)

  const showMore = async () => {
    setLoading(true)
    try {
      await loadMore?.(pages)
      setPages(pages + 1)
    } finally {
      setLoading(false)
    }
  }

  return (
    <section className={styles.section}>
      <Disclosure
        header={<h2 className={styles.title}>{title}</h2>}
        isOpen={isOpen}
        onToggle={(next) => {
          setOpen(next)
          onToggled?.(next)
        }}
        arrowSide={arrowSide}
      >
        {shown}
        {shown.length < Math.max(rows.length, total) && (
          <button type="button" className={styles.more} disabled={isLoading} onClick={showMore}>
            {t('view_more')}
          </button>
        )}
      </Disclosure>
    </section>
  )
}

interface CollapsibleSectionProps extends Pick<DisclosureLooks, 'arrowSide'> {
  title: ReactNode
  /** Each with its `key`. */
  rows: readonly ReactNode[]
  /** How many rows there are, where not all have come yet. */
  total?: number
  /** Given the number of pages on show: brings the rows behind them. What goes wrong it tells itself. */
  loadMore?(pages: number): Promise<unknown>
  initiallyExpanded?: boolean
  onToggled?(isOpen: boolean): void
}
