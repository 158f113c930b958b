import { PushService } from '../../platform/PushService'
import { type DescribedDevice, describedDevice } from '../../services/certificates/describedDevice'
import { DeviceInfo } from '../../services/device/DeviceInfo'
import type { UserDeviceInfoParams } from '../../services/device/UserDeviceInfoParams'
import { deviceBiometrics } from '../../signin/biometrics/deviceBiometrics'
import { registry } from '../../state/ServiceRegistry'
import { whileBusy } from '../../ui_kit/busy/whileBusy'
import { NoticeDialog } from '../../ui_kit/dialogs/NoticeDialog'
import { isTabletLayout } from '../../ui_kit/look/layout'
import { navigation } from '../../ui_kit/navigator/NavigationService'
import type { TextKey } from '../../ui_kit/texts/keys'
import { translate } from '../../ui_kit/texts/LanguageController'
import { showStatusToast } from '../../ui_kit/toasts/toasts'

/** Returns this device with its push token. If there is no token, it tells the person and returns null. */
export async function reachableDevice(): Promise<UserDeviceInfoParams | null> {
  const device = await whileBusy(deviceWithToken)
  if (device.deviceFcm) return device
  showStatusToast('error', translate('allow_notifications_first'))
  return null
}

/** Describes the device in the form that the certificate services expect. */
export const describeHere = (device: UserDeviceInfoParams): DescribedDevice =>
  describedDevice(device, isTabletLayout() ? 'Tablet' : 'Mobile')

/** Whether this device receives push messages and can check who holds it. If not, a notice says what is missing. */
export async function isReady(without: 'set_up_check_for_device' | 'set_up_check_for_certificate') {
  const [{ deviceFcm }] = await whileBusy(() =>
    Promise.all([deviceWithToken(), deviceBiometrics.checkRequested()]),
  )
  if (!deviceFcm) return void showSecurityNotice('allow_notifications_first')
  return canCheckOwner() || void showSecurityNotice(without)
}

export const canCheckOwner = () => !['none', 'unavailable'].includes(deviceBiometrics.state.verify)

/** Tells people what to do, because a page can't open the device's settings. */
export const showSecurityNotice = (message: TextKey) =>
  navigation.show(() => (
    <NoticeDialog title={translate('register_certificate')} buttonLabel={translate('escape')}>
      {translate(message)}
    </NoticeDialog>
  ))

async function deviceWithToken() {
  const push = registry.get(PushService)
  if (await push.canAsk()) await push.askPermission()
  const [device, deviceFcm] = await Promise.all([DeviceInfo.collect(), push.fetchToken()])
  return device.with({ deviceFcm: deviceFcm ?? '' })
}
