import { useController, useControllerState, useNotices } from '../../../state/hooks'
import { PinCodeField } from '../../../ui_kit/codes/PinCodeField'
import { FormDialog } from '../../../ui_kit/forms/FormDialog'
import { navigation } from '../../../ui_kit/navigator/NavigationService'
import { useTexts } from '../../../ui_kit/texts/LanguageController'
import { PasswordTime } from '../PasswordTime'
import styles from './askForPassword.module.css'
import type { Enrolment } from './enrolments'
import { type EnrolmentEnd, KeyEnrolmentController } from './KeyEnrolmentController'

/**
 * Asks for the one-time password that the bank has just sent, and makes the key. Returns undefined if people close the
 * dialog.
 */
export const askForPassword = (enrolment: Enrolment) =>
  navigation.show<EnrolmentEnd>((close) => <PasswordDialog enrolment={enrolment} close={close} />, {
    leaveBy: 'back',
  })

function PasswordDialog({ enrolment, close }: { enrolment: Enrolment; close(end: EnrolmentEnd): void }) {
  const t = useTexts()
  const controller = useController(
    () => new KeyEnrolmentController(enrolment),
    (controller) => controller.started(),
  )
  useNotices(controller, close)
  const { code } = useControllerState(controller)
  const { secondsLeft } = useControllerState(controller.countdown)
  return (
    <FormDialog
      title={t('verify_info')}
      isChanged={false}
      cancelLabel={t('escape')}
      confirmLabel={t('verify')}
      canConfirm={code.length === 6 && secondsLeft > 0}
      onConfirm={() => controller.confirmRequested()}
    >
      <PinCodeField code={code} onChange={controller.codeChanged} />
      <p className={styles.note}>{t('message_intrust_ca')}</p>
      <PasswordTime
        left={secondsLeft > 0 ? `${secondsLeft}` : null}
        onResend={enrolment.canResend ? controller.resendRequested : undefined}
      />
    </FormDialog>
  )
}
