import { Fingerprint } from 'lucide-react'
import { userCertificates } from '../../../services/certificates/RemoteCaRepository'
import { cloudDevice } from '../../../shared/certificates/cloudDevice'
import { ConfirmDialog } from '../../../ui_kit/dialogs/ConfirmDialog'
import { PictureMessage } from '../../../ui_kit/dialogs/PictureMessage'
import type { ScreenProps } from '../../../ui_kit/navigator/routes'
import { useTexts } from '../../../ui_kit/texts/LanguageController'
import { openCloudDeviceFlow } from './openCloudDeviceFlow'

/** Why this device can't sign with the cloud's authority yet, and the way to it. */
export function VerifyDeviceSheet({ args: state, close }: ScreenProps<'VerifyDeviceSheet'>) {
  const t = useTexts()
  const hasLapsed = state === 'registedButNotActive'
  const title = t(hasLapsed ? 'verify_device' : 'register_device')
  const register = async () => {
    close()
    if (!(await openCloudDeviceFlow(hasLapsed ? 'update' : 'register'))) return
    await userCertificates().load()
    await cloudDevice().load()
  }
  return (
    <ConfirmDialog title={title} cancelLabel={t('escape')} confirmLabel={title} onConfirm={register}>
      <PictureMessage icon={Fingerprint}>
        {t(hasLapsed ? 'device_registed_but_need_active_again' : 'not_device_registed')}
      </PictureMessage>
    </ConfirmDialog>
  )
}
