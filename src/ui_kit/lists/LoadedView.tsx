import type { ReactNode } from 'react'
import { refusalOf } from '../../network/refusalOf'
import { useControllerState } from '../../state/hooks'
import type { Loaded } from '../../state/Loaded'
import { DotsLoadingIndicator } from '../busy/DotsLoadingIndicator'
import { type FailureWords, wordsOf } from '../busy/send'
import { FailedPage } from './FailedPage'
import { FailedPart } from './FailedPart'
import { useFailedLoad } from './useFailedLoad'

/**
 * Draws a value from a service. Until the value has come, shows that it is loading, or that loading has failed.
 *
 *   <LoadedView loaded={controller.facts}>{(facts) => <Facts facts={facts} />}</LoadedView>
 */
export function LoadedView<Value, Query>({
  loaded,
  isPage = false,
  failure,
  children,
}: LoadedViewProps<Value, Query>) {
  const { status, value, error } = useControllerState(loaded)
  const retry = useFailedLoad(loaded, status === 'failed' && value !== null)
  if (value !== null) return children(value)
  if (status !== 'failed') return <DotsLoadingIndicator />
  const Failed = isPage ? FailedPage : FailedPart
  return <Failed message={failure && wordsOf(failure, refusalOf(error))} onRetry={retry} />
}

interface LoadedViewProps<Value, Query> {
  loaded: Loaded<Value, Query>
  /** Whether the value fills the whole page. */
  isPage?: boolean
  /** Replaces the usual message after a failure. */
  failure?: FailureWords
  children(value: Value): ReactNode
}
