import { type KeyboardEvent, type ReactNode, useContext, useEffect, useRef, useState } from 'react'
import { pressedKey } from '../../platform/pressedKey'
import { useLayout } from '../look/useLayout'
import { Place } from '../navigator/Place'
import { useBackStep } from '../navigator/useBackStep'
import styles from './ListWithDetail.module.css'

/**
 * A page that is a list; on tablets with what is open beside it. A phone shows the list alone: it opens the same
 * things as pages. A panel over the list stays with all that is filled in when the window changes.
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
  const place = useContext(Place)
  return (
    <main className={styles.panes}>
      <section className={styles.list} aria-label={label} inert={Boolean(panel)}>
        {children}
      </section>
      {panel}
      {isTablet && (
        <div className={styles.detail}>
          <Place value={{ ...place, isBesideList: true }}>{detail}</Place>
        </div>
      )}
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
  const leaveByEscape = (event: KeyboardEvent) => pressedKey(event) === 'Escape' && onLeave()

  // The button that opened it is out of reach while it is there.
  const [opener] = useState(() => document.activeElement as HTMLElement | null)
  useEffect(() => {
    // A field inside that has asked for the focus keeps it.
    const hasFocus = panel.current?.contains(document.activeElement)
    if (!hasFocus) panel.current?.focus({ preventScroll: true })
    // Later, or the Enter key that closed it would press the button as well.
    return () => void setTimeout(() => opener?.focus({ preventScroll: true }))
  }, [opener])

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
