import { askConfirmation } from '../dialogs/ConfirmDialog'
import { translate } from '../texts/LanguageController'
import type { LossToConfirm } from './NavigationService'

/** Asks the person, and leaves only if they agree to lose unsaved input. */
export async function askToLose({ leave, stay }: LossToConfirm) {
  const isAgreed = await askConfirmation({
    title: translate('unsaved_title'),
    message: translate('unsaved_content'),
    cancelLabel: translate('unsaved_stay'),
    confirmLabel: translate('escape'),
  })
  if (isAgreed) leave()
  else stay?.()
}
