import { ButtonPair } from '../../../ui_kit/buttons/ButtonPair'
import { DialogFooter } from '../../../ui_kit/dialogs/DialogFooter'
import { navigation } from '../../../ui_kit/navigator/NavigationService'
import type { TextKey } from '../../../ui_kit/texts/keys'
import { useTexts } from '../../../ui_kit/texts/LanguageController'
import { showErrorToast } from '../../../ui_kit/toasts/toasts'

/** The buttons below each step: one goes back, the other one continues. */
export function StepFooter({ backLabel = 'come_back', label, missing, onContinue }: StepFooterProps) {
  const t = useTexts()
  return (
    <DialogFooter>
      <ButtonPair
        cancelLabel={t(backLabel)}
        confirmLabel={t(label)}
        onCancel={() => navigation.back()}
        onConfirm={() => (missing ? showErrorToast(t(missing)) : onContinue())}
      />
    </DialogFooter>
  )
}

interface StepFooterProps {
  backLabel?: TextKey
  label: TextKey
  /** The message if something isn't chosen yet. It appears instead of the next step. */
  missing?: TextKey | false
  onContinue(): void
}
