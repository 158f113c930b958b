import { ButtonPair, type ButtonPairProps } from '../buttons/ButtonPair'
import { DialogFooter } from '../dialogs/DialogFooter'
import { navigation } from '../navigator/NavigationService'
import { useUnsaved } from '../navigator/useUnsaved'
import { useTexts } from '../texts/LanguageController'

/**
 * The buttons at the end of a form. However people leave the form, they are asked before input is lost:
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

/** By default, the buttons say "cancel" and "confirm", and the first one closes the form. */
export interface FormButtonsProps extends Partial<ButtonPairProps> {
  /** Whether input would be lost. */
  isChanged: boolean
  onConfirm(): void
}
