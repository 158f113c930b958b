import { PenLine, X } from 'lucide-react'
import { useState } from 'react'
import type { FileSigning } from '../../shared/files/openAttachedFile'
import type { SignOutcome, TextToSign } from '../../shared/signtext/TextToOpen'
import { useControllerState } from '../../state/hooks'
import { NamedScreen } from '../../ui_kit/navigator/NamedScreen'
import { useBackStep } from '../../ui_kit/navigator/useBackStep'
import { useTexts } from '../../ui_kit/texts/LanguageController'
import styles from './SignControls.module.css'

/** Lets people sign or reject the text while they read its files. */
export function SignControls({ signing, onDone }: SignControlsProps) {
  const t = useTexts()
  const { canSign, canReject, text } = useControllerState(signing)
  const [toSign, setToSign] = useState<TextToSign | null>(null)
  useBackStep(toSign !== null, () => setToSign(null))

  if (toSign) {
    return (
      <div className={styles.foot} data-signing>
        <NamedScreen
          name="SignPanel"
          args={toSign}
          close={(outcome) => (outcome ? onDone(outcome) : setToSign(null))}
        />
      </div>
    )
  }
  if (!canSign || !text) return null
  return (
    <div className={styles.buttons}>
      {canReject && (
        <button
          type="button"
          aria-label={t('reject')}
          data-look="reject"
          onClick={() => setToSign({ ...text, isReject: true })}
        >
          <X size={24} aria-hidden />
        </button>
      )}
      <button
        type="button"
        aria-label={t('sign_title')}
        onClick={() => setToSign({ ...text, isReject: false })}
      >
        <PenLine size={28} aria-hidden />
      </button>
    </div>
  )
}

interface SignControlsProps {
  signing: FileSigning
  onDone(outcome: SignOutcome): void
}
