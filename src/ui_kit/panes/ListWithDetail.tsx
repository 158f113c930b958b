import {
  type KeyboardEvent,
  type MouseEvent,
  type ReactNode,
  useContext,
  useEffect,
  useRef,
  useState,
} from 'react'
import { pressedKey } from '../../platform/pressedKey'
import { useLayout } from '../look/useLayout'
import { PageTitleBar } from '../navigator/PageTitleBar'
import { Place } from '../navigator/Place'
import { useBackStep } from '../navigator/useBackStep'
import { useTexts } from '../texts/LanguageController'
import { ReadOut } from '../texts/ReadOut'
import styles from './ListWithDetail.module.css'

/**
 * A page with a list. Tablets show the selected row beside it. Phones show only the list, and open rows as pages. When
 * the window changes, a panel over the list keeps its input, and a detail that people were reading stays open.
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
  const t = useTexts()
  const isTablet = useLayout() === 'tablet'
  const place = useContext(Place)
  // Whether people last touched the detail, or the row that opened it. If the window then becomes as small as a
  // phone's, the detail covers the list until they go back.
  const [isReading, setReading] = useState(false)
  const coversList = isReading && !isTablet
  useBackStep(coversList, () => setReading(false))
  // Tells screen readers when a detail has opened. They stay at the tapped row, and wouldn't notice.
  const [openings, setOpenings] = useState(0)
  const follow = ({ target }: MouseEvent) =>
    requestAnimationFrame(() => {
      const hasOpened = (target as Element).closest('[aria-current="true"]') !== null
      setReading(hasOpened)
      if (hasOpened) setOpenings((openings) => openings + 1)
    })
  return (
    <main className={styles.panes}>
      {/* biome-ignore lint/a11y/useKeyWithClickEvents: keys click the rows, too */}
      <section
        className={styles.list}
        aria-label={label}
        inert={Boolean(panel) || coversList}
        onClick={follow}
      >
        {children}
      </section>
      {panel}
      {(isTablet || isReading) && (
        <>
          <ReadOut role="status">
            {openings > 0 && <span key={openings}>{t('opened_beside_list')}</span>}
          </ReadOut>
          <div className={styles.detail} onPointerDown={() => setReading(true)}>
            {coversList && <PageTitleBar title={label} />}
            <Place value={{ ...place, isBesideList: true }}>{detail}</Place>
          </div>
        </>
      )}
    </main>
  )
}

interface ListWithDetailProps {
  /** Tells screen readers what the list contains. */
  label: string
  /** Stands beside the list, and scrolls by itself. */
  detail: ReactNode
  /** A `PanelOverList`, while it is open. */
  panel?: ReactNode
  children: ReactNode
}

/** Covers only the list. "Back" and Escape close only this panel. */
export function PanelOverList({ label, onLeave, children }: PanelOverListProps) {
  const panel = useRef<HTMLElement>(null)
  useBackStep(true, onLeave)
  const leaveByEscape = (event: KeyboardEvent) => pressedKey(event) === 'Escape' && onLeave()

  // The button that opened the panel. It can't be reached while the panel is open, and gets the focus back afterwards.
  const [opener] = useState(() => document.activeElement as HTMLElement | null)
  useEffect(() => {
    // The panel takes the focus, unless a field inside already has it.
    const hasFocus = panel.current?.contains(document.activeElement)
    if (!hasFocus) panel.current?.focus({ preventScroll: true })
    // Waits a moment, or the Enter key that closed the panel would press the button, too.
    return () => void setTimeout(() => opener?.focus({ preventScroll: true }))
  }, [opener])

  return (
    <section ref={panel} className={styles.panel} aria-label={label} tabIndex={-1} onKeyDown={leaveByEscape}>
      {children}
    </section>
  )
}

interface PanelOverListProps {
  /** The name for screen readers. */
  label: string
  onLeave(): void
  children: ReactNode
}
