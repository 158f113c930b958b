import { useEffect, useState } from 'react'
import { userCertificates } from '../../../services/certificates/RemoteCaRepository'
import { Authority } from '../../../shared/certificates/Authority'
import { useControllerState } from '../../../state/hooks'
import { DialogTitleBar } from '../../../ui_kit/dialogs/DialogTitleBar'
import { PopupDialog } from '../../../ui_kit/dialogs/PopupDialog'
import { LoadedView } from '../../../ui_kit/lists/LoadedView'
import { navigation } from '../../../ui_kit/navigator/NavigationService'
import type { ScreenProps } from '../../../ui_kit/navigator/routes'
import { useTexts } from '../../../ui_kit/texts/LanguageController'
import { devicesOf, intrustDevices } from '../intrustDevices'
import { ChoiceDialog, useCertificateCard } from './ChoiceDialog'

/** Lets people choose one of their Intrust certificates. This device must be registered for it. */
export function ChooseSigningCertificateSheet({ close }: ScreenProps<'ChooseSigningCertificateSheet'>) {
  const t = useTexts()
  const cardOf = useCertificateCard()
  const [devices] = useState(intrustDevices)
  // Load both again, because they may have been changed on another device.
  useEffect(() => {
    void userCertificates().load()
    void devices.load()
  }, [devices])
  const { value: groups } = useControllerState(devices)
  const { value: all } = useControllerState(userCertificates())
  if (!groups || !all) {
    return (
      <PopupDialog>
        <DialogTitleBar title={t('choose_certificate')} />
        <LoadedView loaded={devices}>{() => null}</LoadedView>
      </PopupDialog>
    )
  }
  const register = async () => {
    await navigation.open('/UserScreen', { tab: 1, subTab: Authority.intrust })
    // This only repeats a failed load. A device that was just registered is already in the list.
    await devices.show()
  }
  return (
    <ChoiceDialog
      title={t('choose_certificate')}
      note={all.intrust.length === 0 ? t('no_certificate') : undefined}
      confirmLabel={t('confirm')}
      items={all.intrust}
      cardOf={(certificate) => {
        const isBound = devicesOf(groups, certificate).some(({ isCurrentDevice }) => isCurrentDevice)
        return {
          ...cardOf(certificate),
          note: isBound
            ? { text: t('device_is_bound'), blocks: false }
            : {
                text: t('device_not_bound'),
                blocks: true,
                action: (
                  <button type="button" onClick={register}>
                    {t('sign_up_now')}
                  </button>
                ),
              },
        }
      }}
      onConfirm={(certificate) => close(certificate)}
    />
  )
}
