import type { UserDeviceInfoParams } from '../device/UserDeviceInfoParams'

/** Describes a device in the form that the certificate services expect. */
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

/** One service expects "mobile" in small letters. */
type DeviceType = 'Tablet' | 'Mobile' | 'mobile'

export type DescribedDevice = ReturnType<typeof describedDevice>
