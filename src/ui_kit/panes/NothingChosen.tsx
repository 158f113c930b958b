import type { LoadedState } from '../../state/Loaded'
import type { PagedListState } from '../../state/PagedList'
import { LogoLoadingIndicator } from '../busy/LogoLoadingIndicator'
import { EmptyDataView } from '../empty/EmptyDataView'
import { useTexts } from '../texts/LanguageController'
import styles from './NothingChosen.module.css'

/** Shown beside a list without a selected row. Tells why there is none. */
export function NothingChosen({ status }: NothingChosenProps) {
  const t = useTexts()
  if (status === 'ready') return <EmptyDataView message={t('no_data')} />
  if (status === 'failed') return <EmptyDataView message={t('error_data')} />
  return (
    <div className={styles.loading}>
      <LogoLoadingIndicator />
    </div>
  )
}

interface NothingChosenProps {
  /** The status of the list. */
  status: (LoadedState<unknown> | PagedListState<unknown>)['status']
}
