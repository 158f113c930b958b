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
 * A list that loads more rows while people scroll, and reloads when they pull it down. It fills the height that it is
 * given. Inside a page that scrolls, use `PagedRows`.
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
  // When a row disappears, the next one moves up under the finger. A double tap must not press it.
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
          // While the list reloads, `loadMore` does nothing. Afterwards a new key makes `ListEnd` call it again.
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
  /** The search field above the list. Pulling the list searches for the text in the field. */
  search?: { requested(): Promise<boolean | undefined> }
  empty?: ReactNode
  /** Replaces the usual message after a failure. */
  failure?: string
  children(row: Row, index: number): ReactNode
}

/**
 * Calls `onNear` when the end is less than a screen away, and again when it becomes visible, because a page may have
 * failed meanwhile. Later, calls it each time people scroll to the end.
 */
function ListEnd({ onNear, children }: { onNear(): void; children: ReactNode }) {
  const end = useRef<HTMLDivElement>(null)
  const tell = useEffectEvent(onNear)
  // Never replace these observers. A new observer calls `onNear` at once, so a page that fails would be loaded again
  // and again.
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
