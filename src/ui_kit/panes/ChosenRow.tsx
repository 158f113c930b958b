import type { ReactNode } from 'react'
import { useControllerState } from '../../state/hooks'
import type { PagedList } from '../../state/PagedList'
import { Visits } from '../navigator/Place'
import { NothingChosen } from './NothingChosen'

/**
 * Shows the details of the selected row beside its list. If people tap that row again or reload the list,
 * `usePageShown` runs in the details.
 *
 *   <ChosenRow list={list.records}>
 *     {({ id }) => <NamedScreen key={id} name="/councilRecord" args={{ id }} />}
 *   </ChosenRow>
 */
export function ChosenRow<Row, Query>({ list, children }: ChosenRowProps<Row, Query>) {
  const { status, selected, visits } = useControllerState(list)
  if (selected === null) return <NothingChosen status={status} />
  return <Visits value={visits}>{children(selected)}</Visits>
}

interface ChosenRowProps<Row, Query> {
  list: PagedList<Row, Query>
  children(row: Row): ReactNode
}
