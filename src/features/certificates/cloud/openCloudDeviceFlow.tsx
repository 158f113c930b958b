import { RemoteCaChannel } from '../../../platform/RemoteCaChannel'
import type { CloudCaDevice } from '../../../services/certificates/UserCaCertificates'
import { cloudDevice } from '../../../shared/certificates/cloudDevice'
import { useController, useControllerState, useNotices } from '../../../state/hooks'
import { StepIndicator } from '../../../ui_kit/busy/StepIndicator'
import { PinCodeField } from '../../../ui_kit/codes/PinCodeField'
import { AppTextField } from '../../../ui_kit/fields/AppTextField'
import { LabeledField } from '../../../ui_kit/fields/LabeledField'
import { FormDialog } from '../../../ui_kit/forms/FormDialog'
import { navigation } from '../../../ui_kit/navigator/NavigationService'
import { translate, useTexts } from '../../../ui_kit/texts/LanguageController'
import { showStatusToast } from '../../../ui_kit/toasts/toasts'
import { PasswordTime } from '../PasswordTime'
import { hasBiometricSignIn, offerBiometricSignIn } from './biometricSignIn'
import { CloudCaDeviceController, type DeviceOperation } from './CloudCaDeviceController'
import styles from './openCloudDeviceFlow.module.css'
import { formatCountdown, maskPhoneNumber } from './shownTexts'

/** Registers this device with the cloud's authority, or removes the given one. True when that was done. */
export async function openCloudDeviceFlow(operation: DeviceOperation, device: CloudCaDevice | null = null) {
  if (operation !== 'unregister') {
    if (!(await RemoteCaChannel.isAvailable())) {
      showStatusToast('error', translate('cloud_component_missing'))
      return false
    }
    if (!(await hasBiometricSignIn())) {
      await offerBiometricSignIn()
      return false
    }
  }
  const former = operation === 'update' ? (cloudDevice().state.value?.registration ?? null) : device
  const isDone = await navigation.show<boolean>(
    (close) => <CloudCaDeviceSheet operation={operation} device={former} close={close} />,
    { leaveBy: 'back' },
  )
  return isDone === true
}

const titles = {
  register: 'register_device',
  update: 'verify_device',
  unregister: 'delete_register_device',
} as const

function CloudCaDeviceSheet({ operation, device, close }: CloudCaDeviceSheetProps) {
  const t = useTexts()
  const flow = useController(() => new CloudCaDeviceController(operation, device))
  useNotices(flow, close)
  const { step, account, sentTo, otp, error } = useControllerState(flow)
  const { secondsLeft } = useControllerState(flow.countdown)
  if (step === 'account') {
    return (
      <FormDialog
        title={t(titles[operation])}
        isChanged={false}
        cancelLabel={t('escape')}
        confirmLabel={t('continue')}
        canConfirm={account.trim() !== ''}
        onConfirm={() => flow.accountSubmitted()}
      >
        <LabeledField label={t('account')} fault={error}>
          <AppTextField
            hint={t('type_account_info')}
            value={account}
            maxLength={100}
            hasError={error !== ''}
            onChange={flow.accountChanged}
          />
        </LabeledField>
        {!error && <p className={styles.note}>{t('viettel_account_note')}</p>}
      </FormDialog>
    )
  }
  return (
    <FormDialog
      title={t('verify_info')}
      isChanged={false}
      cancelLabel={t('escape')}
      confirmLabel={t('verify')}
      canConfirm={otp.length === 6}
      onConfirm={() => flow.otpSubmitted()}
    >
      <div className={styles.steps}>
        <StepIndicator count={2} current={1} />
      </div>
      <PinCodeField code={otp} onChange={flow.otpChanged} />
      {error ? (
        <p className={styles.error} role="alert">
          {error}
        </p>
      ) : (
        <p className={styles.note}>
          {t('otp_note_pre')}
          <span className={styles.sentTo}>{maskPhoneNumber(sentTo)}</span>
          {t('otp_note_end')}
        </p>
      )}
      <PasswordTime
        left={secondsLeft > 0 ? formatCountdown(secondsLeft) : null}
        onResend={flow.otpRequested}
      />
    </FormDialog>
  )
}

interface CloudCaDeviceSheetProps {
  operation: DeviceOperation
  device: CloudCaDevice | null
  close(isDone: boolean): void
}
