import type { ReactNode } from 'react'
import { useControllerState } from '../../state/hooks'
import type { PagedList } from '../../state/PagedList'
import { Visits } from '../navigator/Place'

/**
 * What is open beside a list: the row that is chosen there. It learns from `usePageShown` when somebody asks for it again.
 *
 *   <ChosenRow list={list.records} empty={<EmptyDataView message={t('no_data')} />}>
 *     {({ id }) => <NamedScreen key={id} name="/councilRecord" args={{ id }} />}
 *   </ChosenRow>
 */
export function ChosenRow<Row, Query>({ list, empty, children }: ChosenRowProps<Row, Query>) {
  const { status, selected, visits } = useControllerState(list)
  if (selected === null) return status === 'ready' && empty
  return <Visits value={visits}>{children(selected)}</Visits>
}

interface ChosenRowProps<Row, Query> {
  list: PagedList<Row, Query>
  /** When nothing was found. Without it the list alone says why. */
  empty?: ReactNode
  children(row: Row): ReactNode
}
