import { DeviceKeyRepository } from '../../../services/certificates/DeviceKeyRepository'
import type { RegisteredDevice } from '../../../services/certificates/RegisteredDevices'
import { userCertificates } from '../../../services/certificates/RemoteCaRepository'
import type { UserCertModel } from '../../../services/certificates/UserCaCertificates'
import { DeviceInfo } from '../../../services/device/DeviceInfo'
import type { UserDeviceInfoParams } from '../../../services/device/UserDeviceInfoParams'
import { useControllerState } from '../../../state/hooks'
import { lookUp } from '../../../ui_kit/busy/lookUp'
import { whileBusy } from '../../../ui_kit/busy/whileBusy'
import { navigation } from '../../../ui_kit/navigator/NavigationService'
import type { TextKey } from '../../../ui_kit/texts/keys'
import { translate, useTexts } from '../../../ui_kit/texts/LanguageController'
import { devicesOf, intrustDevices, mostDevices } from '../intrustDevices'
import { sendStep } from '../sendStep'
import { describeHere, reachableDevice } from '../thisDevice'
import { askForPassword } from './askForPassword'
import { ChoiceDialog, useCertificateCard } from './ChoiceDialog'
import { deviceEnrolment } from './enrolments'
import { keyAliases } from './keyAliases'

/** Registers this device for one of the person's Intrust certificates. Returns true if that has worked. */
export async function registerDevice() {
  if (!(await findDevices())) return false
  return (await navigation.show<true>((close) => <RegistrationDialog onDone={() => close(true)} />)) ?? false
}

/** Loads the devices again. They may have changed, and registering deletes those that are marked as inactive. */
const findDevices = () =>
  lookUp(() => {
    void intrustDevices().load()
    return intrustDevices().get()
  }, translate('error_data'))

function RegistrationDialog({ onDone }: { onDone(): void }) {
  const t = useTexts()
  const cardOf = useCertificateCard()
  const { value: all } = useControllerState(userCertificates())
  const { value: groups } = useControllerState(intrustDevices())
  return (
    <ChoiceDialog
      title={t('register_device')}
      confirmLabel={t('set_up')}
      items={all?.intrust ?? []}
      cardOf={(certificate) => {
        const reason = blockReason(devicesOf(groups ?? [], certificate))
        return { ...cardOf(certificate), ...(reason && { note: { text: t(reason), blocks: true } }) }
      }}
      onConfirm={async (certificate) => (await enrol(certificate)) && onDone()}
    />
  )
}

/** Why this device can't be registered for the certificate. Null if it can. */
function blockReason(devices: readonly RegisteredDevice[]): TextKey | null {
  if (devices.length >= mostDevices) return 'certificate_has_most_devices'
  return devices.some(({ isCurrentDevice }) => isCurrentDevice) ? 'certificate_has_device' : null
}

async function enrol(certificate: UserCertModel) {
  const reachable = await reachableDevice()
  const groups = reachable && (await findDevices())
  if (!groups) return false
  const device = await whileBusy(() => withoutFormerOnes(devicesOf(groups, certificate), reachable))
  const { isDone } = await sendStep(() =>
    new DeviceKeyRepository().registerDevice(certificate.caInfoId, describeHere(device)),
  )
  return isDone && (await askForPassword(deviceEnrolment(certificate, device))) === 'done'
}

/** Deletes former registrations of this device, which have older push tokens. Returns the device to register. */
async function withoutFormerOnes(devices: readonly RegisteredDevice[], device: UserDeviceInfoParams) {
  const former = devices.filter(({ isInactive }) => isInactive)
  let areGone = true
  for (const { id } of former) {
    if (id === null) continue
    await new DeviceKeyRepository().deleteDevice(id).catch(() => {
      areGone = false
    })
  }
  if (former.length > 0) void intrustDevices().load()
  // If a former registration can't be deleted, this device needs a new id. But if it has other keys, it keeps its id,
  // because the keys would be useless with a new one.
  if (areGone || keyAliases.areThere()) return device
  return device.with({ deviceId: DeviceInfo.renewId() })
}
