import { useState } from 'react'
import { CloudCaRepository } from '../../../services/certificates/CloudCaRepository'
import { userCertificates } from '../../../services/certificates/RemoteCaRepository'
import { send } from '../../../ui_kit/busy/send'
import { whileBusy } from '../../../ui_kit/busy/whileBusy'
import { AppTextField } from '../../../ui_kit/fields/AppTextField'
import { FormDialog } from '../../../ui_kit/forms/FormDialog'
import { navigation } from '../../../ui_kit/navigator/NavigationService'
import { translate, useTexts } from '../../../ui_kit/texts/LanguageController'
import { bareNumber } from '../cloud/bareNumber'
import { reasonOrUsual } from '../sendStep'

/** Makes the bank load a certificate from Viettel Cloud CA again. */
export const refreshCloudCertificate = () =>
  navigation.show((close) => <RefreshDialog onDone={() => close()} />)

function RefreshDialog({ onDone }: { onDone(): void }) {
  const t = useTexts()
  const [number, setNumber] = useState('')
  const refresh = async () => {
    const call = () => new CloudCaRepository().refreshCertificate(bareNumber(number))
    const told = {
      success: translate('certificate_refreshed'),
      failure: reasonOrUsual,
      changed: () => void userCertificates().load(),
    }
    const { isDone } = await whileBusy(() => send(number, call, told), translate('certificate_refreshing'))
    if (isDone) onDone()
  }
  return (
    <FormDialog
      title={t('update_certificate')}
      isChanged={false}
      cancelLabel={t('escape')}
      confirmLabel={t('synch')}
      canConfirm={number.trim() !== ''}
      onConfirm={refresh}
    >
      <AppTextField hint={t('type_CCCD_for_cert')} value={number} onChange={setNumber} maxLength={100} />
    </FormDialog>
  )
}
