import { RemoteCaChannel } from '../../../platform/RemoteCaChannel'
import type { CloudCaDevice } from '../../../services/certificates/UserCaCertificates'
import { cloudDevice, cloudDevicesChanged } from '../../../shared/certificates/cloudDevice'
import { useController, useControllerState, useNotices } from '../../../state/hooks'
import { lookUp } from '../../../ui_kit/busy/lookUp'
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
import styles from './cloudDeviceFlow.module.css'
import { formatCountdown, maskPhoneNumber } from './shownTexts'

/** Registers this device at Viettel Cloud CA, or renews its expired registration. */
export async function registerCloudDevice() {
  if (!(await RemoteCaChannel.isAvailable())) {
    return showStatusToast('error', translate('cloud_component_missing'))
  }
  if (!(await hasBiometricSignIn())) return offerBiometricSignIn()
  const device = await lookUp(() => cloudDevice().get(), translate('error_data'))
  if (!device) return
  const hasLapsed = device.state === 'registedButNotActive'
  await openFlow(hasLapsed ? 'update' : 'register', hasLapsed ? device.registration : null)
}

export const removeCloudDevice = (device: CloudCaDevice) => openFlow('unregister', device)

async function openFlow(operation: DeviceOperation, device: CloudCaDevice | null) {
  await navigation.show<void>(
    (close) => <CloudCaDeviceSheet operation={operation} device={device} close={close} />,
    { leaveBy: 'back' },
  )
  // Even if the new registration has failed, the former one may have been removed.
  cloudDevicesChanged()
}

const titles = {
  register: 'register_device',
  update: 'verify_device',
  unregister: 'delete_register_device',
} as const

function CloudCaDeviceSheet({ operation, device, close }: CloudCaDeviceSheetProps) {
  const t = useTexts()
  const flow = useController(() => new CloudCaDeviceController(operation, device))
  useNotices(flow, () => close())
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
        <StepIndicator count={2} current={Number(step === 'device')} />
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
  close(): void
}
