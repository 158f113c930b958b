import { child, flag, int, list, named, optional, record, text } from '../../models/record'

/** A device that signs with a certificate of Intrust. */
export class RegisteredDevice extends record('RegisteredDevice', {
  id: optional(int()),
  deviceId: optional(text()),
  deviceName: text(),
  deviceOs: optional(text()),
  /** The push token of the device. */
  fcmToken: optional(text()),
  deviceOsVersion: optional(text()),
  deviceModel: optional(text()),
  isActive: optional(int()),
  userId: optional(int()),
  userAD: optional(text()),
  createDate: text(),
  type: optional(int()),
  caInfoId: optional(int()),
  /** The service doesn't send `isCurrentDevice` and `isInactive`: `intrustDevices` sets them. */
  isCurrentDevice: flag(),
  /** Whether this is an older registration of the present device, with another push token. */
  isInactive: flag(),
}) {}

/** The devices of one certificate. */
export class RegisteredDevices extends record('RegisteredDevices', {
  caInfoId: optional(int()),
  devices: named('userDeviceRegisterDTOList', list(child(RegisteredDevice))),
}) {}
