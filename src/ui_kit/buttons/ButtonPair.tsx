import { X } from 'lucide-react'
import styles from './ButtonPair.module.css'
import { ConfirmButton } from './ConfirmButton'
import { PrimaryButton } from './PrimaryButton'

/** Two buttons at the end of a dialog. The first one cancels, and the second one confirms. */
export function ButtonPair({ canConfirm = true, isRejection = false, ...pair }: ButtonPairProps) {
  const { cancelLabel, confirmLabel, onCancel, onConfirm } = pair
  return (
    <div className={styles.pair}>
      <PrimaryButton look={isRejection ? 'rejecting' : 'outlined'} onClick={onCancel}>
        {isRejection && <X size={20} aria-hidden />}
        {cancelLabel}
      </PrimaryButton>
      {confirmLabel !== null && (
        <ConfirmButton disabled={!canConfirm} onClick={onConfirm}>
          {confirmLabel}
        </ConfirmButton>
      )}
    </div>
  )
}

export interface ButtonPairProps {
  cancelLabel: string
  /** Null if nothing can be confirmed. Then there is only the first button. */
  confirmLabel: string | null
  /** The first button rejects instead of cancelling. */
  isRejection?: boolean
  /** True by default. */
  canConfirm?: boolean
  onCancel(): void
  onConfirm(): void
}
