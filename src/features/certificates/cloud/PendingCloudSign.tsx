import { Fingerprint } from 'lucide-react'
import type { SignErrorDataMessage } from '../../../network/envelopes'
import type { Outcome } from '../../../network/Outcome'
import { useController, useControllerState, useNotices } from '../../../state/hooks'
import { LogoLoadingIndicator } from '../../../ui_kit/busy/LogoLoadingIndicator'
import { useTexts } from '../../../ui_kit/texts/LanguageController'
import styles from './PendingCloudSign.module.css'
import { type AwaitedSignature, PendingCloudSignController } from './PendingCloudSignController'

/**
 * Lets the person agree to a signature on this device. If they have closed the question, they can tap to be asked
 * again.
 */
export function PendingCloudSign({ awaited, onEnd }: PendingCloudSignProps) {
  const t = useTexts()
  const pending = useController(
    () => new PendingCloudSignController(awaited),
    (pending) => pending.started(),
  )
  useNotices(pending, onEnd)
  const { found } = useControllerState(pending)
  if (!found) {
    return (
      <div className={styles.pending}>
        <LogoLoadingIndicator message={t('waiting_for_get_info')} />
      </div>
    )
  }
  return (
    <div className={styles.pending}>
      <button type="button" aria-label={t('verify')} onClick={() => pending.approveRequested()}>
        <Fingerprint size={88} strokeWidth={1.25} aria-hidden />
      </button>
      <strong>{found.title}</strong>
      <p>{t('verify_user_note1')}</p>
    </div>
  )
}

interface PendingCloudSignProps {
  awaited: AwaitedSignature
  onEnd(outcome: Outcome<SignErrorDataMessage>): void
}
