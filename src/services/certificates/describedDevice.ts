import type { UserDeviceInfoParams } from '../device/UserDeviceInfoParams'

/** A device as the certificate services want it described. */
export function describedDevice(device: UserDeviceInfoParams, type: DeviceType) {
  const { deviceModel, deviceOsVersion, deviceId, deviceName, deviceOs, deviceFcm } = device
  return {
    type,
    model: deviceModel,
    version: deviceOsVersion,
    serial: deviceId,
    deviceName,
    os: deviceOs,
    deviceId,
    fcmToken: deviceFcm,
  }
}

/** One service wants phones in small letters. */
type DeviceType = 'Tablet' | 'Mobile' | 'mobile'

export type DescribedDevice = ReturnType<typeof describedDevice>
