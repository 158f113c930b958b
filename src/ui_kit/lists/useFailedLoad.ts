import { createContext, useContext, useEffect } from 'react'
import type { Followed } from '../../state/StateController'
import { translate } from '../texts/LanguageController'
import { showStatusToast, toasts } from '../toasts/toasts'

/**
 * Repeats a failed load as soon as the device is online. After a failed reload, the old content stays and would look
 * new. So if `isOutOfDate`, a message tells people that loading has failed, until the new content has come.
 *
 * Returns the function for the button "try again". Inside a `DetailPage`, it repeats everything that has failed there.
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
    // The message closes only when the new content has come. It stays while the content loads again, and when people
    // leave the page.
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

/** The parts of an open `DetailPage`, which load separately. */
export const PartsOfDetail = createContext<Set<Retried> | null>(null)

export interface Retried {
  /** Repeats only what has failed. */
  retry(): unknown
}
