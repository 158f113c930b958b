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
export function LoadedView<Value, Query>({ loaded, children }: LoadedViewProps<Value, Query>) {
  const { status, value } = useControllerState(loaded)
  useFailedLoad(loaded, status === 'failed' && value !== null)
  if (value !== null) return children(value)
  return status === 'failed' ? <FailedPart onRetry={() => loaded.retry()} /> : <DotsLoadingIndicator />
}

interface LoadedViewProps<Value, Query> {
  loaded: Loaded<Value, Query>
  children(value: Value): ReactNode
}
