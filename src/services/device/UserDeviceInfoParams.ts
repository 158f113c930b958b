import { record, text } from '../../models/record'

/** Describes the device to the services. */
export class UserDeviceInfoParams extends record(
  'UserDeviceInfoParams',
  {
    /** The push token. */
    deviceFcm: text(),
    deviceId: text(),
    deviceOs: text(),
    deviceName: text(),
    deviceOsVersion: text(),
    deviceModel: text(),
    appVersion: text(),
    /** Why there is no push token. */
    deviceTokenErrorInfo: text(),
  },
  {
    prints: [
      'deviceFcm',
      'deviceId',
      'deviceOs',
      'deviceName',
      'deviceOsVersion',
      ['deviceModel', ' ,deviceModel: '],
      'appVersion',
      ['deviceTokenErrorInfo', ',deviceTokenErrorInfo: '],
    ],
  },
) {}
