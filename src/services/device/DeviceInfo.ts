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
    lastMade = randomUuid()
    Prefs.setString('DEVICE_ID', lastMade)
    return lastMade
  },
}

/** A browser has no identifier of its own: the first one made is kept. */
const deviceId = () => Prefs.getString('DEVICE_ID') || lastMade || DeviceInfo.renewId()

/** Where the browser stores nothing, it holds until the page is left. */
let lastMade = ''
