import type { ReactNode } from 'react'
import { useControllerState } from '../../state/hooks'
import type { Loaded } from '../../state/Loaded'
import { DotsLoadingIndicator } from '../busy/DotsLoadingIndicator'
import { FailedPart } from './FailedPart'
import { useFailedLoad } from './useFailedLoad'

/**
 * What a service gives, once it has come; before that, that it is on its way or didn't load.
 *
 *   <LoadedView loaded={controller.facts}>{(facts) => <Facts facts={facts} />}</LoadedView>
 */
export function LoadedView<Value, Query>({ loaded, failure, children }: LoadedViewProps<Value, Query>) {
  const { status, value } = useControllerState(loaded)
  const retry = useFailedLoad(loaded, status === 'failed' && value !== null)
  if (value !== null) return children(value)
  return status === 'failed' ? <FailedPart message={failure} onRetry={retry} /> : <DotsLoadingIndicator />
}

interface LoadedViewProps<Value, Query> {
  loaded: Loaded<Value, Query>
  /** What is said when it did not come, if something else than usual. */
  failure?: string
  children(value: Value): ReactNode
}
