import { child, flag, int, list, named, optional, record, text } from '../../models/record'

/** A device that signs with a certificate of Intrust. */
export class RegisteredDevice extends record('RegisteredDevice', {
  id: optional(int()),
  deviceId: optional(text()),
  deviceName: text(),
  deviceOs: optional(text()),
  /** Its push token. */
  fcmToken: optional(text()),
  deviceOsVersion: optional(text()),
  deviceModel: optional(text()),
  isActive: optional(int()),
  userId: optional(int()),
  userAD: optional(text()),
  createDate: text(),
  type: optional(int()),
  caInfoId: optional(int()),
  /** The service doesn't know these two values: see `intrustDevices`. */
  isCurrentDevice: flag(),
  /** An older registration of this device, under another push token. */
  isInactive: flag(),
}) {}

/** The devices of one certificate. */
export class RegisteredDevices extends record('RegisteredDevices', {
  caInfoId: optional(int()),
  devices: named('userDeviceRegisterDTOList', list(child(RegisteredDevice))),
}) {}
