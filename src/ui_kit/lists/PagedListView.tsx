import { type ReactNode, useContext, useEffect, useEffectEvent, useLayoutEffect, useRef } from 'react'
import { useControllerState } from '../../state/hooks'
import type { PagedList } from '../../state/PagedList'
import { DotsLoadingIndicator } from '../busy/DotsLoadingIndicator'
import { ignoreSecondTap } from '../busy/ignoreSecondTap'
import { EmptyDataView } from '../empty/EmptyDataView'
import { DrawnNext } from '../look/DrawnNext'
import { Place } from '../navigator/Place'
import { usePageShown } from '../navigator/usePageShown'
import { useTexts } from '../texts/LanguageController'
import { ReadOut } from '../texts/ReadOut'
import { FailedPage } from './FailedPage'
import { FailedPart } from './FailedPart'
import styles from './PagedListView.module.css'
import { PullToRefresh } from './PullToRefresh'
import { useFailedLoad } from './useFailedLoad'
import { VirtualRows } from './VirtualRows'

/**
 * A list that loads on while it is scrolled, and anew when it is pulled down. Fills the height that it is given; for
 * a part of a page there is `PagedRows`.
 *
 *   <PagedListView list={controller.documents}>
 *     {(document) => <DocumentCard document={document} onOpen={() => controller.documents.select(document)} />}
 *   </PagedListView>
 */
export function PagedListView<Row, Query>({
  list,
  search,
  empty,
  failure,
  children,
}: PagedListViewProps<Row, Query>) {
  const t = useTexts()
  const scroller = useRef<HTMLDivElement>(null)
  const { status, key, rows, total, hasMore, nextPage, version, selected } = useControllerState(list)
  const hasFailed = status === 'failed' || status === 'moreFailed'
  const message = failure ?? t('error_data')
  const showsRows = rows.length > 0
  const isTotalKnown = showsRows && (total > rows.length || !hasMore)
  const retry = useFailedLoad(list, showsRows && status === 'failed')
  const { isShown } = useContext(Place)
  useEffect(() => (isShown ? list.watched() : undefined), [list, isShown])
  usePageShown(() => list.renew())
  // Where a row has left, the next one moves up under the finger.
  const before = useRef(rows.length)
  useLayoutEffect(() => {
    if (isShown && rows.length < before.current) ignoreSecondTap()
    before.current = rows.length
  }, [isShown, rows.length])

  return (
    <PullToRefresh ref={scroller} onRefresh={() => (search ? search.requested() : list.refresh())}>
      {search && (
        <ReadOut role="status">
          {isTotalKnown && t('org_result_count').replace('{count}', `${total}`)}
        </ReadOut>
      )}
      <DrawnNext key={key}>
        {showsRows && (
          <VirtualRows
            key={version}
            rows={rows}
            keyOf={(row, index) => list.source.idOf(row) ?? `row ${index}`}
            startAt={Math.max(0, rows.indexOf(selected as Row))}
            scrollRef={scroller}
          >
            {children}
          </VirtualRows>
        )}
        {hasMore && (showsRows || !hasFailed) && (
          // While the list loads anew nothing further can be asked for.
          <ListEnd key={`end ${status === 'loading' || nextPage}`} onNear={() => list.loadMore()}>
            {status === 'loadingMore' && <DotsLoadingIndicator />}
            {hasFailed && <FailedPart message={message} onRetry={retry} />}
          </ListEnd>
        )}
        {hasFailed && !showsRows && <FailedPage message={message} onRetry={retry} />}
        {status === 'ready' &&
          rows.length === 0 &&
          !hasMore &&
          (empty ?? <EmptyDataView message={t('no_data')} />)}
        {rows.length === 0 && (status === 'initial' || status === 'loading') && (
          <div className={styles.loading}>
            <DotsLoadingIndicator />
          </div>
        )}
      </DrawnNext>
    </PullToRefresh>
  )
}

interface PagedListViewProps<Row, Query> {
  list: PagedList<Row, Query>
  /** What has been typed there counts when the list is pulled. */
  search?: { requested(): Promise<boolean | undefined> }
  /** What stands there when nothing was found. */
  empty?: ReactNode
  /** What is said when it did not come, if something else than usual. */
  failure?: string
  children(row: Row, index: number): ReactNode
}

/**
 * Tells when less than another screenful is left above it, and once more when it comes into sight itself: a page may
 * have failed meanwhile. Then each time somebody scrolls there.
 */
function ListEnd({ onNear, children }: { onNear(): void; children: ReactNode }) {
  const end = useRef<HTMLDivElement>(null)
  const tell = useEffectEvent(onNear)
  // The same observers for its whole life: each new one tells at once, and after a failed page would ask without end.
  useEffect(() => {
    const observers = ['100%', '0px'].map((below) => {
      const observer = new IntersectionObserver((entries) => entries.at(-1)?.isIntersecting && tell(), {
        root: end.current?.parentElement ?? null,
        rootMargin: `0px 0px ${below}`,
      })
      if (end.current) observer.observe(end.current)
      return observer
    })
    return () => {
      for (const observer of observers) observer.disconnect()
    }
  }, [])
  return (
    <div ref={end} className={styles.end}>
      {children}
    </div>
  )
}
