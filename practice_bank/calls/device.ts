import { UserDeviceInfoParams } from '../../src/services/device/UserDeviceInfoParams'
import type { Call, Calls } from '../Call'

export const deviceCalls: Calls = {
  /** Nothing reads it: push messages come through the control door. */
  'notification/v1.0/update-user-device': ({ body }: Call<object>) => {
    UserDeviceInfoParams.fromJson(body)
    return null
  },
}

export const appVersionCalls: Calls = {
  /** The version that everybody has. */
  'public/app-version/v1.0/get-current-version': ({ query }) => ({
    os: Number(query.get('os')),
    versionName: query.get('versionName'),
    id: 1,
    appLink: 'https://apps.orsa.example/tessel',
    isUpdate: 0,
    isActive: 1,
    note: '',
    createdBy: null,
    createdDate: null,
  }),
}
