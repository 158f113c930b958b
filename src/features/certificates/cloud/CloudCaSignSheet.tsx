import { ArrowRight, Clock, Fingerprint } from 'lucide-react'
import { useController, useControllerState, useNotices } from '../../../state/hooks'
import { LogoLoadingIndicator } from '../../../ui_kit/busy/LogoLoadingIndicator'
import { DialogTitleBar } from '../../../ui_kit/dialogs/DialogTitleBar'
import { PopupDialog } from '../../../ui_kit/dialogs/PopupDialog'
import { navigation } from '../../../ui_kit/navigator/NavigationService'
import type { ScreenProps } from '../../../ui_kit/navigator/routes'
import { useTexts } from '../../../ui_kit/texts/LanguageController'
import { ChoiceDialog, useCertificateCard } from '../keys/ChoiceDialog'
import { showCertificate } from '../settings/CertificateInfoCard'
import { offerBiometricSignIn } from './biometricSignIn'
import { CloudCaSignController } from './CloudCaSignController'
import { PendingCloudSign } from './PendingCloudSign'
import styles from './PendingCloudSign.module.css'
import { formatCountdown } from './shownTexts'

/** People choose a certificate, and then agree to the signature on one of their devices. */
export function CloudCaSignSheet({ args, close }: ScreenProps<'CloudCaSignSheet'>) {
  const t = useTexts()
  const cardOf = useCertificateCard()
  const signing = useController(
    () => new CloudCaSignController(args),
    (signing) => signing.started(),
  )
  useNotices(signing, ({ outcome, missing }) => {
    close(outcome)
    if (missing === 'biometricSignIn') void offerBiometricSignIn()
    else if (missing) void navigation.showNamed('VerifyDeviceSheet', missing)
  })
  const state = useControllerState(signing)
  if (state.step === 'choice') {
    return (
      <ChoiceDialog
        title={t('sign_viettel_ca')}
        note={t(state.certificates.length > 0 ? 'select_cert_note' : 'no_certificate')}
        confirmLabel={t('continue')}
        items={state.certificates}
        cardOf={(certificate) => ({
          ...cardOf(certificate),
          footer: (
            <button type="button" onClick={() => showCertificate(certificate)}>
              {t('view_detail')} <ArrowRight size={16} aria-hidden />
            </button>
          ),
        })}
        onConfirm={signing.certificateChosen}
      />
    )
  }
  return (
    <PopupDialog>
      <DialogTitleBar title={t('sign_viettel_ca')} />
      {state.step === 'begins' && (
        <div className={styles.pending}>
          <LogoLoadingIndicator message={t('waiting_for_get_info')} />
        </div>
      )}
      {state.step === 'here' && <PendingCloudSign awaited={state.awaited} onEnd={signing.deviceAnswered} />}
      {state.step === 'elsewhere' && <OtherDevices signing={signing} names={state.devices.map(nameOf)} />}
    </PopupDialog>
  )
}

const nameOf = ({ deviceName }: { deviceName: string }) => deviceName

function OtherDevices({ signing, names }: { signing: CloudCaSignController; names: readonly string[] }) {
  const t = useTexts()
  const { secondsLeft } = useControllerState(signing.countdown)
  return (
    <div className={styles.pending}>
      <Fingerprint size={88} strokeWidth={1.25} aria-hidden />
      <p>
        {t('notify_to_device')} <strong>{names.join(', ')}</strong>. {t('user_check_and_verify')}
      </p>
      <p className={styles.time} role="timer">
        <Clock size={16} aria-hidden />
        {t('remaining')} <strong>{formatCountdown(secondsLeft)}</strong>
      </p>
    </div>
  )
}
