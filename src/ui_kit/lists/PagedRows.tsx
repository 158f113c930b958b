import type { ReactNode } from 'react'
import { useControllerState } from '../../state/hooks'
import type { PagedList } from '../../state/PagedList'
import { DotsLoadingIndicator } from '../busy/DotsLoadingIndicator'
import { useTexts } from '../texts/LanguageController'
import { FailedPart } from './FailedPart'
import styles from './PagedRows.module.css'
import { useFailedLoad } from './useFailedLoad'

/**
 * A paged list inside a page that scrolls itself: further rows come when somebody asks for them.
 *
 *   <PagedRows list={controller.receivers}>{(receiver) => <ReceiverRow receiver={receiver} />}</PagedRows>
 */
export function PagedRows<Row, Query>({ list, children }: PagedRowsProps<Row, Query>) {
  const t = useTexts()
  const { status, rows, hasMore } = useControllerState(list)
  useFailedLoad(list, status === 'failed' && rows.length > 0)
  if (rows.length === 0) {
    if (status === 'failed') return <FailedPart onRetry={() => list.retry()} />
    return status === 'ready' ? <p className={styles.note}>{t('no_data')}</p> : <DotsLoadingIndicator />
  }
  return (
    <>
      <ul className={styles.rows}>
        {rows.map((row, index) => (
          <li key={list.source.idOf(row) ?? `row ${index}`}>{children(row, index)}</li>
        ))}
      </ul>
      {status === 'moreFailed' ? (
        <FailedPart onRetry={() => list.retry()} />
      ) : (
        hasMore && (
          <button type="button" className={styles.more} onClick={() => list.loadMore()}>
            {status === 'loading' || status === 'loadingMore' ? <DotsLoadingIndicator /> : t('view_more')}
          </button>
        )
      )}
    </>
  )
}

interface PagedRowsProps<Row, Query> {
  list: PagedList<Row, Query>
  children(row: Row, index: number): ReactNode
}
