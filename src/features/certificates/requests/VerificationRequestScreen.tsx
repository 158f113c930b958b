import { CircleCheck, CircleX, Clock, FileSignature, type LucideIcon, TriangleAlert } from 'lucide-react'
import type { VerificationRequestStatus } from '../../../shared/certificates/VerificationRequest'
import { useController, useControllerState, useNotices } from '../../../state/hooks'
import { ButtonPair } from '../../../ui_kit/buttons/ButtonPair'
import { PrimaryButton } from '../../../ui_kit/buttons/PrimaryButton'
import { DetailPage } from '../../../ui_kit/dialogs/DetailPage'
import { DialogFooter } from '../../../ui_kit/dialogs/DialogFooter'
import type { ScreenProps } from '../../../ui_kit/navigator/routes'
import { FactList } from '../../../ui_kit/rows/FactList'
import { useTexts } from '../../../ui_kit/texts/LanguageController'
import { VerificationController } from './VerificationController'
import styles from './VerificationRequestScreen.module.css'

/** Shows what is to be signed or sealed, and how much time is left to confirm or reject it. */
export function VerificationRequestScreen({ args, close }: ScreenProps<'VerificationRequestScreen'>) {
  const t = useTexts()
  const verification = useController(
    () => new VerificationController(args),
    (verification) => verification.started(),
  )
  useNotices(verification, close)
  const { status } = useControllerState(verification)
  const { secondsLeft } = useControllerState(verification.countdown)
  const { kind, request } = verification
  const Picture = pictures[status]
  const result = kind.results[status]
  return (
    <DetailPage title={t(kind.title)} width="60%" height="fit-content">
      <div className={styles.request} data-status={status}>
        <h2>{t(kind.headings[status])}</h2>
        <Picture size={88} strokeWidth={1.25} aria-hidden />
        {result && <p>{t(result)}</p>}
        {status === 'wait' && (
          <p className={styles.time} role="timer">
            {secondsLeft}
            <Clock size={20} aria-hidden />
          </p>
        )}
        {status === 'overdue' && <p className={styles.overdue}>{t('verification_overdue')}</p>}
        <p>{t(kind.introduction)}</p>
        <FactList
          areShort
          facts={[
            { label: 'content', value: request.content || 'N/A' },
            { label: 'verification_channel', value: request.channel || 'N/A' },
          ]}
        />
      </div>
      <DialogFooter>
        {status === 'wait' ? (
          <ButtonPair
            isRejection
            cancelLabel={t('reject')}
            confirmLabel={t('confirm')}
            onCancel={() => verification.answerRequested('reject')}
            onConfirm={() => verification.answerRequested('accepted')}
          />
        ) : (
          <PrimaryButton look="tinted" onClick={() => close(status)}>
            {t('escape')}
          </PrimaryButton>
        )}
      </DialogFooter>
    </DetailPage>
  )
}

const pictures: Readonly<Record<VerificationRequestStatus, LucideIcon>> = {
  wait: FileSignature,
  accepted: CircleCheck,
  overdue: TriangleAlert,
  reject: CircleX,
  error: CircleX,
}
