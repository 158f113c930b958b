import { createContext, useContext, useEffect } from 'react'
import type { Followed } from '../../state/StateController'
import { translate } from '../texts/LanguageController'
import { showStatusToast, toasts } from '../toasts/toasts'

/**
 * What didn't come is asked for again as soon as the device is online. Content that stays when its new load fails
 * would pass for new itself: then the person is told, until the new one has come.
 *
 * Gives what "try again" does: inside a `DetailPage` it asks for everything there that failed.
 */
export function useFailedLoad(source: Retried & Followed<object>, isOutOfDate: boolean) {
  const detail = useContext(PartsOfDetail)
  useEffect(() => {
    const part = { retry: () => source.retry() }
    detail?.add(part)
    window.addEventListener('online', part.retry)
    return () => {
      detail?.delete(part)
      window.removeEventListener('online', part.retry)
    }
  }, [source, detail])
  useEffect(() => {
    if (!isOutOfDate) return
    const message = showStatusToast('error', translate('error_data'))
    // The end of the effect doesn't close the message: it also ends when the content is only asked for again, or the page
    // is left.
    const unfollow = source.subscribe(() => {
      if (!('status' in source.state) || source.state.status !== 'ready') return
      unfollow()
      toasts.close(message)
    })
  }, [source, isOutOfDate])
  return () => {
    for (const part of detail ?? [source]) void part.retry()
  }
}

/** What an open detail has loaded, each part for itself. */
export const PartsOfDetail = createContext<Set<Retried> | null>(null)

export interface Retried {
  /** Asks for what failed, and for nothing else. */
  retry(): unknown
}
