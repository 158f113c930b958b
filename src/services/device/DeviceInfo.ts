import { appVersion, describeDevice } from '../../platform/device'
import { Prefs } from '../../platform/Prefs'
import { randomUuid } from '../../platform/randomUuid'
import { UserDeviceInfoParams } from './UserDeviceInfoParams'

export const DeviceInfo = {
  /** This device, without a push token: who has one adds it with `with({ deviceFcm })`. */
  async collect(): Promise<UserDeviceInfoParams> {
    const { os, name, osVersion, model } = await describeDevice()
    return new UserDeviceInfoParams({
      deviceId: deviceId(),
      deviceOs: os,
      deviceName: name,
      deviceOsVersion: osVersion,
      deviceModel: model,
      appVersion,
    })
  },

  /** Makes another device of it, for the services. */
  renewId() {
    const made = randomUuid()
    Prefs.setString('DEVICE_ID', made)
    return made
  },
}

/** A browser has no identifier of its own: the first one made is kept. */
const deviceId = () => Prefs.getString('DEVICE_ID') || DeviceInfo.renewId()
