import { useEffect } from 'react'
import { translate } from '../texts/LanguageController'
import { showStatusToast } from '../toasts/toasts'

/**
 * What didn't come is asked for again as soon as the device is online. Content that stays when its new load fails
 * would pass for new itself: then the person is told.
 */
export function useFailedLoad(source: { retry(): unknown }, isOutOfDate: boolean) {
  useEffect(() => {
    const retry = () => void source.retry()
    window.addEventListener('online', retry)
    return () => window.removeEventListener('online', retry)
  }, [source])
  useEffect(() => {
    if (isOutOfDate) showStatusToast('error', translate('error_data'))
  }, [isOutOfDate])
}
