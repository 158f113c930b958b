import { useTexts } from '../texts/LanguageController'
import { ButtonPair, type ButtonPairProps } from './ButtonPair'
import styles from './CancelContinueBar.module.css'

/** The buttons at the end of a sheet in which people choose something. */
export function CancelContinueBar({ canContinue, onCancel, onContinue, ...labels }: CancelContinueBarProps) {
  const t = useTexts()
  return (
    <footer className={styles.bar}>
      <ButtonPair
        cancelLabel={labels.cancelLabel ?? t('cancel')}
        confirmLabel={labels.continueLabel ?? t('continue')}
        canConfirm={canContinue}
        onCancel={onCancel}
        onConfirm={onContinue}
      />
    </footer>
  )
}

interface CancelContinueBarProps extends Pick<ButtonPairProps, 'onCancel'> {
  /** Whether people have chosen enough to continue. */
  canContinue: boolean
  onContinue(): void
  /** "cancel" by default. */
  cancelLabel?: string
  /** "continue" by default. */
  continueLabel?: string
}
