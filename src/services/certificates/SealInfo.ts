import { child, flag, int, list, named, optional, record, text } from '../../models/record'

class SealDevice extends record('SealDevice', {
  sealDeviceId: optional(int()),
  deviceId: text(),
  deviceName: text(),
  fcmToken: text(),
  createDate: text(),
  /** Whether this is the present device, and still has the key. The application sets this, not the service. */
  isCurrentDevice: flag(),
}) {}

/** An electronic seal of the organisation. */
export class SealInfo extends record('SealInfo', {
  sealId: optional(int()),
  taxCode: text(),
  /** From 0 (draft) to 13 (destroyed). `sealStatuses.ts` names all of them. */
  status: int(-1),
  certName: text(),
  certSerial: text(),
  certValidFrom: text(),
  certValidTo: text(),
  /** The person who represents the organisation. */
  managerName: text(),
  devices: named('sealDeviceDTOList', list(child(SealDevice))),
}) {
  /** Whether this device can use the seal. */
  get isActiveHere() {
    return this.devices.some(({ isCurrentDevice }) => isCurrentDevice)
  }
}
