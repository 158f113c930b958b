import { Fingerprint } from 'lucide-react'
import { onThisClock } from '../../../platform/deviceClock'
import { reasonOf } from '../../../services/certificates/reasonOf'
import { SignListsChangedEvent } from '../../../shared/signlists/SignListsChangedEvent'
import { eventBus } from '../../../state/EventBus'
import { ConfirmDialog } from '../../../ui_kit/dialogs/ConfirmDialog'
import { DialogTitleBar } from '../../../ui_kit/dialogs/DialogTitleBar'
import { PictureMessage } from '../../../ui_kit/dialogs/PictureMessage'
import { PopupDialog } from '../../../ui_kit/dialogs/PopupDialog'
import { navigation } from '../../../ui_kit/navigator/NavigationService'
import type { ScreenProps } from '../../../ui_kit/navigator/routes'
import { translate, useTexts } from '../../../ui_kit/texts/LanguageController'
import { showStatusToast } from '../../../ui_kit/toasts/toasts'
import { hasBiometricSignIn, offerBiometricSignIn } from './biometricSignIn'
import { cloudErrorText } from './cloudErrors'
import { PendingCloudSign } from './PendingCloudSign'

/** Asks the person to confirm a signature that was started on another device. */
export function SignConfirmPrompt({ args, close }: ScreenProps<'SignConfirmPrompt'>) {
  const t = useTexts()
  const confirm = async () => {
    close()
    if (await hasBiometricSignIn()) await confirmHere(args)
    else await offerBiometricSignIn()
  }
  return (
    <ConfirmDialog
      title={t('sign_verify')}
      cancelLabel={t('not_me')}
      confirmLabel={t('confirm')}
      onConfirm={confirm}
    >
      <PictureMessage icon={Fingerprint}>
        <strong>
          {args.textId}: {args.title}
        </strong>
      </PictureMessage>
    </ConfirmDialog>
  )
}

/** Lets the person sign on this device. Viettel Cloud CA waits for this until one minute after `startedAt`. */
const confirmHere = ({ textId, startedAt }: ScreenProps<'SignConfirmPrompt'>['args']) =>
  navigation.show(
    (close) => (
      <PopupDialog>
        <DialogTitleBar title={translate('verify_info')} />
        <PendingCloudSign
          awaited={{ textId, until: onThisClock((startedAt + 60) * 1000) }}
          onEnd={({ isDone, refusal }) => {
            close()
            if (isDone) {
              showStatusToast('success', translate('sign_verify_success'))
              eventBus.fire(new SignListsChangedEvent(textId))
            } else {
              const code = refusal && `, [${reasonOf(refusal).code}]`
              showStatusToast('error', `${cloudErrorText(refusal)}${code ?? ''}`)
            }
          }}
        />
      </PopupDialog>
    ),
    { leaveBy: 'back' },
  )
