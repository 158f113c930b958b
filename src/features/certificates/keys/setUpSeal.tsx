import { formatDateText } from '../../../models/dates'
import { DeviceKeyRepository } from '../../../services/certificates/DeviceKeyRepository'
import type { SealInfo } from '../../../services/certificates/SealInfo'
import { useLayout } from '../../../ui_kit/look/useLayout'
import { navigation } from '../../../ui_kit/navigator/NavigationService'
import { useTexts } from '../../../ui_kit/texts/LanguageController'
import { sealStatuses, sealStatusName } from '../sealStatuses'
import { sendStep } from '../sendStep'
import { describeHere, reachableDevice } from '../thisDevice'
import { askForPassword } from './askForPassword'
import { ChoiceDialog } from './ChoiceDialog'
import { sealEnrolment } from './enrolments'

/** Lets this device seal with one of the organisation's seals. */
export const setUpSeal = (seals: readonly SealInfo[]) =>
  navigation.show((close) => <SetupDialog seals={seals} onDone={() => close()} />)

export const eligibleSeals = (seals: readonly SealInfo[]) =>
  seals.filter(
    ({ status, devices, isActiveHere }) =>
      devices.length === 0 ||
      status === sealStatuses.handedOver ||
      (status === sealStatuses.inUse && !isActiveHere),
  )

function SetupDialog({ seals, onDone }: { seals: readonly SealInfo[]; onDone(): void }) {
  const t = useTexts()
  const isPhone = useLayout() === 'phone'
  return (
    <ChoiceDialog
      title={t(isPhone ? 'set_up_seal_here' : 'set_up_seal')}
      confirmLabel={t('set_up')}
      items={seals}
      cardOf={({ certName, certSerial, taxCode, certValidFrom, certValidTo, status }) => ({
        title: certName.toUpperCase(),
        lines: [
          certSerial,
          taxCode,
          `${t('valid_from')} ${formatDateText('dd/MM/yyyy', certValidFrom)} ${t('valid_to')} ${formatDateText('dd/MM/yyyy', certValidTo)}`,
          <>
            {t('status')}:{' '}
            <b style={{ color: status === sealStatuses.inUse ? 'var(--brand)' : 'var(--waiting)' }}>
              {sealStatusName(status)}
            </b>
          </>,
        ],
      })}
      onConfirm={async (seal) => (await enrol(seal)) && onDone()}
    />
  )
}

/**
 * The key's name contains the push token. So the device needs a token now: with a later one, the key couldn't be found.
 */
async function enrol(seal: SealInfo) {
  const device = await reachableDevice()
  if (!device) return false
  const { isDone } = await sendStep(() =>
    new DeviceKeyRepository().registerSealDevice(seal.sealId, describeHere(device)),
  )
  return isDone && (await askForPassword(sealEnrolment(seal, device))) === 'done'
}
