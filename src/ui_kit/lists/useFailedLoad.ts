import { createContext, useContext, useEffect } from 'react'
import { translate } from '../texts/LanguageController'
import { showStatusToast } from '../toasts/toasts'

/**
 * What didn't come is asked for again as soon as the device is online. Content that stays when its new load fails
 * would pass for new itself: then the person is told.
 *
 * Gives what "try again" does: inside a `DetailPage` it asks for everything there that failed.
 */
export function useFailedLoad(source: Retried, isOutOfDate: boolean) {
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
    if (isOutOfDate) showStatusToast('error', translate('error_data'))
  }, [isOutOfDate])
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
