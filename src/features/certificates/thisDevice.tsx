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

/** This device with its push token. Null where messages can't reach it, which the person is told. */
export async function reachableDevice(): Promise<UserDeviceInfoParams | null> {
  const device = await whileBusy(deviceWithToken)
  if (device.deviceFcm) return device
  showStatusToast('error', translate('allow_notifications_first'))
  return null
}

/** As the certificate services want it described. */
export const describeHere = (device: UserDeviceInfoParams): DescribedDevice =>
  describedDevice(device, isTabletLayout() ? 'Tablet' : 'Mobile')

/** Whether messages reach this device, and it can check who holds it. A notice says what is missing. */
export async function isReady(without: 'set_up_check_for_device' | 'set_up_check_for_certificate') {
  const [{ deviceFcm }] = await whileBusy(() =>
    Promise.all([deviceWithToken(), deviceBiometrics.checkRequested()]),
  )
  if (!deviceFcm) return void showSecurityNotice('allow_notifications_first')
  return canCheckOwner() || void showSecurityNotice(without)
}

export const canCheckOwner = () => !['none', 'unavailable'].includes(deviceBiometrics.state.verify)

/** No page can open the settings of its device. */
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
