import { UserDeviceInfoParams } from '../../src/services/device/UserDeviceInfoParams'
import type { Bank } from '../Bank'
import type { Call, Calls } from '../Call'
import type { Person } from '../data/Person'
import type { PracticeSession } from '../sessions'

/** The devices on which a person has signed in, by their number, each as it last told about itself. */
export const devicesOf = (bank: Bank, person: Person) =>
  bank.keep(`devices of ${person.id}`, () => new Map<string, UserDeviceInfoParams>())

/** The one that a person sits at, once it has told about itself. */
export const deviceOf = (bank: Bank, session: PracticeSession) => presentDevices(bank).get(session)

const presentDevices = (bank: Bank) =>
  bank.keep('present devices', () => new Map<PracticeSession, UserDeviceInfoParams>())

export const deviceCalls: Calls = {
  /** Push messages themselves come through the control door. */
  'notification/v1.0/update-user-device': ({ bank, person, session, body }: Call<object>) => {
    const device = UserDeviceInfoParams.fromJson(body)
    devicesOf(bank, person).set(device.deviceId, device)
    presentDevices(bank).set(session, device)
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
