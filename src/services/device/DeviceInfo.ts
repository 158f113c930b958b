import { appVersion, describeDevice } from '../../platform/device'
import { Prefs } from '../../platform/Prefs'
import { randomUuid } from '../../platform/randomUuid'
import { UserDeviceInfoParams } from './UserDeviceInfoParams'

export const DeviceInfo = {
  /** Describes this device, without a push token. Add one with `with({ deviceFcm })`. */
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

  /** Gives this device a new id. The services then treat it as another device. */
  renewId() {
    lastMade = randomUuid()
    Prefs.setString('DEVICE_ID', lastMade)
    return lastMade
  },
}

/** Browsers have no id of their own, so this one is made once and stored. */
const deviceId = () => Prefs.getString('DEVICE_ID') || lastMade || DeviceInfo.renewId()

/** If the browser stores nothing, this id is used until the page closes. */
let lastMade = ''
