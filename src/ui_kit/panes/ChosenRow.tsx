import type { ReactNode } from 'react'
import { useControllerState } from '../../state/hooks'
import type { PagedList } from '../../state/PagedList'
import { EmptyDataView } from '../empty/EmptyDataView'
import { Visits } from '../navigator/Place'
import { useTexts } from '../texts/LanguageController'

/**
 * What is open beside a list: the row that is chosen there. It learns from `usePageShown` when somebody asks for it again.
 *
 *   <ChosenRow list={list.records} empty={<EmptyDataView message={t('no_data')} />}>
 *     {({ id }) => <NamedScreen key={id} name="/councilRecord" args={{ id }} />}
 *   </ChosenRow>
 */
export function ChosenRow<Row, Query>({ list, empty, children }: ChosenRowProps<Row, Query>) {
  const t = useTexts()
  const { status, selected, visits } = useControllerState(list)
  if (selected !== null) return <Visits value={visits}>{children(selected)}</Visits>
  if (status === 'failed' && empty) return <EmptyDataView message={t('error_data')} />
  return status === 'ready' && empty
}

interface ChosenRowProps<Row, Query> {
  list: PagedList<Row, Query>
  /** When nothing was found. Without it the list alone says so, and when it failed. */
  empty?: ReactNode
  children(row: Row): ReactNode
}
