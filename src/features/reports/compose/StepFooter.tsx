import { ButtonPair } from '../../../ui_kit/buttons/ButtonPair'
import { DialogFooter } from '../../../ui_kit/dialogs/DialogFooter'
import { navigation } from '../../../ui_kit/navigator/NavigationService'
import type { TextKey } from '../../../ui_kit/texts/keys'
import { useTexts } from '../../../ui_kit/texts/LanguageController'
import { showErrorToast } from '../../../ui_kit/toasts/toasts'

/** The end of a step: one back, or on. */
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
  /** "come_back" unless told. */
  backLabel?: TextKey
  label: TextKey
  /** What has to be chosen first. */
  missing?: TextKey | false
  onContinue(): void
}
