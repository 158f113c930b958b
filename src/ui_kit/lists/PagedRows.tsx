import type { ReactNode } from 'react'
import { useControllerState } from '../../state/hooks'
import type { PagedList } from '../../state/PagedList'
import { DotsLoadingIndicator } from '../busy/DotsLoadingIndicator'
import { useTexts } from '../texts/LanguageController'
import { FailedPart } from './FailedPart'
import styles from './PagedRows.module.css'
import { useFailedLoad } from './useFailedLoad'

/**
 * A paged list inside a page that scrolls. A button loads more rows.
 *
 *   <PagedRows list={controller.receivers}>{(receiver) => <ReceiverRow receiver={receiver} />}</PagedRows>
 */
export function PagedRows<Row, Query>({ list, onViewAll, children }: PagedRowsProps<Row, Query>) {
  const t = useTexts()
  const { status, rows, hasMore } = useControllerState(list)
  const retry = useFailedLoad(list, status === 'failed' && rows.length > 0)
  if (rows.length === 0) {
    if (status === 'failed') return <FailedPart onRetry={retry} />
    return status === 'ready' ? <p className={styles.note}>{t('no_data')}</p> : <DotsLoadingIndicator />
  }
  const shown = onViewAll ? rows.slice(0, 2) : rows
  const hasFailed = !onViewAll && status === 'moreFailed'
  const isOnItsWay = !onViewAll && (status === 'loading' || status === 'loadingMore')
  const canShowMore = onViewAll ? shown.length < rows.length : hasMore
  // If the visible rows have failed to reload, they are loaded before further rows.
  const loadMore = async () => (status !== 'failed' || (await list.retry())) && list.loadMore()
  return (
    <>
      <ul className={styles.rows}>
        {shown.map((row, index) => (
          <li key={list.source.idOf(row) ?? `row ${index}`}>{children(row, index)}</li>
        ))}
      </ul>
      {hasFailed && <FailedPart onRetry={retry} />}
      {canShowMore && !hasFailed && (
        <button type="button" className={styles.more} onClick={onViewAll ?? loadMore}>
          {isOnItsWay ? <DotsLoadingIndicator /> : t('view_more')}
        </button>
      )}
    </>
  )
}

interface PagedRowsProps<Row, Query> {
  list: PagedList<Row, Query>
  /** Opens the list of all rows. With `onViewAll`, only the first two rows are drawn here. */
  onViewAll?(): void
  children(row: Row, index: number): ReactNode
}
