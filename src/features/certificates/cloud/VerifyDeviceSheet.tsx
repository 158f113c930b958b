import { Fingerprint } from 'lucide-react'
import { Authority } from '../../../shared/certificates/Authority'
import { lookUp } from '../../../ui_kit/busy/lookUp'
import { ConfirmDialog } from '../../../ui_kit/dialogs/ConfirmDialog'
import { PictureMessage } from '../../../ui_kit/dialogs/PictureMessage'
import { navigation } from '../../../ui_kit/navigator/NavigationService'
import type { ScreenProps } from '../../../ui_kit/navigator/routes'
import { translate, useTexts } from '../../../ui_kit/texts/LanguageController'
import { registerCloudDevice } from './cloudDeviceFlow'

/** Tells why this device can't sign through Viettel Cloud CA yet, and offers to register it. */
export function VerifyDeviceSheet({ args: state, close }: ScreenProps<'VerifyDeviceSheet'>) {
  const t = useTexts()
  const hasLapsed = state === 'registedButNotActive'
  const title = t(hasLapsed ? 'verify_device' : 'register_device')
  const register = async () => {
    const Profile = await lookUp(() => navigation.load('/UserScreen'), translate('check_internet'))
    if (!Profile) return
    close()
    // People see the new device on this page, and then go back to the text that they want to sign.
    void navigation.open('/UserScreen', { tab: 1, subTab: Authority.cloud })
    await registerCloudDevice()
  }
  return (
    <ConfirmDialog title={title} cancelLabel={t('escape')} confirmLabel={title} onConfirm={register}>
      <PictureMessage icon={Fingerprint}>
        {t(hasLapsed ? 'device_registed_but_need_active_again' : 'not_device_registed')}
      </PictureMessage>
    </ConfirmDialog>
  )
}
