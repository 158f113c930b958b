import { type KeyboardEvent, type ReactNode, useEffect, useRef } from 'react'
import { useLayout } from '../look/useLayout'
import { useBackStep } from '../navigator/useBackStep'
import styles from './ListWithDetail.module.css'

/**
 * A page that is a list; on tablets with what is open beside it, and now and then a panel over the list. A phone
 * shows the list alone: it opens the same things as pages and sheets.
 *
 *   <ListWithDetail
 *     label={t('list_document')}
 *     detail={<DocumentDetailPane list={list} />}
 *     panel={isFilterOpen && <PanelOverList label={t('text_filter')} onLeave={closeFilter}>…</PanelOverList>}
 *   >
 *     <DocumentList list={list} />
 *   </ListWithDetail>
 */
export function ListWithDetail({ label, detail, panel, children }: ListWithDetailProps) {
  const isTablet = useLayout() === 'tablet'
  return (
    <main className={styles.panes}>
      <section className={styles.list} aria-label={label} inert={isTablet && Boolean(panel)}>
        {children}
      </section>
      {isTablet && panel}
      {isTablet && <div className={styles.detail}>{detail}</div>}
    </main>
  )
}

interface ListWithDetailProps {
  /** What the list holds, for screen readers. */
  label: string
  /** Beside the list. It scrolls by itself. */
  detail: ReactNode
  /** A `PanelOverList`, while it is open. */
  panel?: ReactNode
  children: ReactNode
}

/** Covers the list, the width of which it has. Back and Escape leave it, and nothing else. */
export function PanelOverList({ label, onLeave, children }: PanelOverListProps) {
  const panel = useRef<HTMLElement>(null)
  useBackStep(true, onLeave)
  const leaveByEscape = ({ key }: KeyboardEvent) => key === 'Escape' && onLeave()

  // The button that opened it is out of reach while it is there.
  useEffect(() => {
    const opener = document.activeElement as HTMLElement | null
    panel.current?.focus({ preventScroll: true })
    // Later, or the Enter key that closed it would press the button as well.
    return () => void setTimeout(() => opener?.focus({ preventScroll: true }))
  }, [])

  return (
    <section ref={panel} className={styles.panel} aria-label={label} tabIndex={-1} onKeyDown={leaveByEscape}>
      {children}
    </section>
  )
}

interface PanelOverListProps {
  /** Its name for screen readers. */
  label: string
  onLeave(): void
  children: ReactNode
}
