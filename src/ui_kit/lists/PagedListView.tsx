import { RotateCw } from 'lucide-react'
import { type ReactNode, useRef } from 'react'
import { useControllerState } from '../../state/hooks'
import type { PagedList } from '../../state/PagedList'
import { DotsLoadingIndicator } from '../busy/DotsLoadingIndicator'
import { EmptyDataView } from '../empty/EmptyDataView'
import { useTexts } from '../texts/LanguageController'
import styles from './PagedListView.module.css'
import { PullToRefresh } from './PullToRefresh'
import { VirtualRows } from './VirtualRows'

/**
 * A list that loads on while it is scrolled, and anew when it is pulled down. Fills the height that it is given.
 *
 *   <PagedListView list={controller.documents}>
 *     {(document, index) => <DocumentCard document={document} onOpen={() => controller.documents.select(index)} />}
 *   </PagedListView>
 */
export function PagedListView<Row, Query>({
  list,
  empty,
  failure,
  children,
}: PagedListViewProps<Row, Query>) {
  const t = useTexts()
  const scroller = useRef<HTMLDivElement>(null)
  const { status, rows, hasMore, nextPage, version, selectedIndex } = useControllerState(list)
  const hasFailed = status === 'failed' || status === 'moreFailed'
  const isEmpty = status === 'ready' && rows.length === 0 && !hasMore
  const retry = { label: t('retry'), icon: RotateCw, run: () => list.retry() }

  return (
    <PullToRefresh ref={scroller} onRefresh={() => list.refresh()}>
      {rows.length > 0 && !hasFailed && (
        <VirtualRows
          key={version}
          rows={rows}
          keyOf={(row, index) => list.source.idOf(row) ?? `row ${index}`}
          startAt={selectedIndex}
          scrollRef={scroller}
        >
          {children}
        </VirtualRows>
      )}
      {hasMore && (status === 'ready' || status === 'loadingMore') && (
        <ListEnd key={`end ${nextPage}`} onNear={() => list.loadMore()}>
          {status === 'loadingMore' && <DotsLoadingIndicator />}
        </ListEnd>
      )}
      {hasFailed && <EmptyDataView message={failure ?? t('error_data')} action={retry} />}
      {isEmpty && (empty ?? <EmptyDataView message={t('no_data')} />)}
      {rows.length === 0 && (status === 'initial' || status === 'loading') && (
        <div className={styles.loading}>
          <DotsLoadingIndicator />
        </div>
      )}
    </PullToRefresh>
  )
}

interface PagedListViewProps<Row, Query> {
  list: PagedList<Row, Query>
  /** What stands there when nothing was found. */
  empty?: ReactNode
  /** What is said when it did not come, if something else than usual. */
  failure?: string
  children(row: Row, index: number): ReactNode
}

/** Tells when less than another screenful is left above it. */
function ListEnd({ onNear, children }: { onNear(): void; children: ReactNode }) {
  const watch = (end: HTMLElement | null) => {
    if (!end) return
    const observer = new IntersectionObserver((entries) => entries.at(-1)?.isIntersecting && onNear(), {
      root: end.parentElement,
      rootMargin: '0px 0px 100%',
    })
    observer.observe(end)
    return () => observer.disconnect()
  }
  return (
    <div ref={watch} className={styles.end}>
      {children}
    </div>
  )
}
