import { type ReactNode, useState } from 'react'
import { useControllerState } from '../../state/hooks'
import type { PagedList } from '../../state/PagedList'
import { PagedRows } from '../lists/PagedRows'
import { useFailedLoad } from '../lists/useFailedLoad'
import styles from './CollapsibleSection.module.css'
import { Disclosure, type DisclosureLooks } from './Disclosure'

/**
 * A framed list that opens and closes, and shows its rows page by page.
 *
 *   <CollapsibleSection title={t('receivers')} list={controller.receivers}>
 *     {(receiver) => <ReceiverRow receiver={receiver} />}
 *   </CollapsibleSection>
 */
export function CollapsibleSection<Row, Query>({
  title,
  list,
  initiallyExpanded = false,
  onToggled,
  arrowSide,
  children,
}: CollapsibleSectionProps<Row, Query>) {
  const [isOpen, setOpen] = useState(initiallyExpanded)
  const { status, rows } = useControllerState(list)
  // Repeats a failed load even while the section is closed, because the title may show the number of rows.
  useFailedLoad(list, false)
  return (
    <section className={styles.section}>
      <Disclosure
        header={<h2 className={styles.title}>{title}</h2>}
        isOpen={isOpen}
        isEmpty={!isOpen && status === 'ready' && rows.length === 0}
        onToggle={(next) => {
          setOpen(next)
          onToggled?.(next)
        }}
        arrowSide={arrowSide}
      >
        <PagedRows list={list}>{children}</PagedRows>
      </Disclosure>
    </section>
  )
}

interface CollapsibleSectionProps<Row, Query> extends Pick<DisclosureLooks, 'arrowSide'> {
  title: ReactNode
  list: PagedList<Row, Query>
  initiallyExpanded?: boolean
  onToggled?(isOpen: boolean): void
  children(row: Row, index: number): ReactNode
}
