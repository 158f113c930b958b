import { useEffect } from 'react'
import { translate } from '../texts/LanguageController'
import { showStatusToast } from '../toasts/toasts'

/** Content that stays when its new load fails would pass for new itself. */
export function useFailureToast(isOutOfDate: boolean) {
  useEffect(() => {
    if (isOutOfDate) showStatusToast('error', translate('error_data'))
  }, [isOutOfDate])
}
