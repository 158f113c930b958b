import { ButtonPair, type ButtonPairProps } from '../buttons/ButtonPair'
import { DialogFooter } from '../dialogs/DialogFooter'
import { navigation } from '../navigator/NavigationService'
import { useUnsaved } from '../navigator/useUnsaved'
import { useTexts } from '../texts/LanguageController'

/**
 * The end of a form, wherever it stands. Every way out asks before anything is lost:
 *
 *   <FormBody>…</FormBody>
 *   <FormButtons isChanged={isChanged} confirmLabel={t('save')} onConfirm={save} />
 */
export function FormButtons({ isChanged, onCancel, ...pair }: FormButtonsProps) {
  const t = useTexts()
  useUnsaved(isChanged)
  return (
    <DialogFooter>
      <ButtonPair
        cancelLabel={t('cancel')}
        confirmLabel={t('confirm')}
        {...pair}
        onCancel={onCancel ?? (() => navigation.leave())}
      />
    </DialogFooter>
  )
}

/** They say "cancel" and "confirm" unless told, and the first one leaves the form. */
export interface FormButtonsProps extends Partial<ButtonPairProps> {
  /** Whether something would be lost. */
  isChanged: boolean
  onConfirm(): void
}
