import { useEffect, useState } from 'react'
import { userCertificates } from '../../../services/certificates/RemoteCaRepository'
import { useControllerState } from '../../../state/hooks'
import { DialogTitleBar } from '../../../ui_kit/dialogs/DialogTitleBar'
import { PopupDialog } from '../../../ui_kit/dialogs/PopupDialog'
import { LoadedView } from '../../../ui_kit/lists/LoadedView'
import { navigation } from '../../../ui_kit/navigator/NavigationService'
import type { ScreenProps } from '../../../ui_kit/navigator/routes'
import { useTexts } from '../../../ui_kit/texts/LanguageController'
import { devicesOf, intrustDevices } from '../intrustDevices'
import { ChoiceDialog, useCertificateCard } from './ChoiceDialog'

/** The person's certificates of Intrust. This device can sign with those that it is bound to. */
export function ChooseSigningCertificateSheet({ close }: ScreenProps<'ChooseSigningCertificateSheet'>) {
  const t = useTexts()
  const cardOf = useCertificateCard()
  const [devices] = useState(intrustDevices)
  useEffect(() => void devices.show(), [devices])
  const { value } = useControllerState(devices)
  if (!value) {
    return (
      <PopupDialog>
        <DialogTitleBar title={t('choose_certificate')} />
        <LoadedView loaded={devices}>{() => null}</LoadedView>
      </PopupDialog>
    )
  }
  const certificates = userCertificates().state.value?.intrust ?? []
  const register = (
    <button type="button" onClick={() => navigation.open('/UserScreen', { tab: 1, subTab: 2 })}>
      {t('sign_up_now')}
    </button>
  )
  return (
    <ChoiceDialog
      title={t('choose_certificate')}
      note={certificates.length === 0 ? t('no_certificate') : undefined}
      confirmLabel={t('confirm')}
      items={certificates}
      cardOf={(certificate) => {
        const isBound = devicesOf(certificate).some(({ isCurrentDevice }) => isCurrentDevice)
        return {
          ...cardOf(certificate),
          note: isBound
            ? { text: t('device_is_bound'), blocks: false }
            : { text: t('device_not_bound'), blocks: true, action: register },
        }
      }}
      onConfirm={(certificate) => close(certificate)}
    />
  )
}
