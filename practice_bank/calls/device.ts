import { UserDeviceInfoParams } from '../../src/services/device/UserDeviceInfoParams'
import type { Bank } from '../Bank'
import type { Call, Calls } from '../Call'
import type { Person } from '../data/Person'
import type { PracticeSession } from '../sessions'

/** The devices on which a person has signed in, by their id, each with its latest description. */
export const devicesOf = (bank: Bank, person: Person) =>
  bank.keep(`devices of ${person.id}`, () => new Map<string, UserDeviceInfoParams>())

/** Returns the device of this session, or undefined if the application hasn't described it yet. */
export const deviceOf = (bank: Bank, session: PracticeSession) => presentDevices(bank).get(session)

const presentDevices = (bank: Bank) =>
  bank.keep('present devices', () => new Map<PracticeSession, UserDeviceInfoParams>())

export const deviceCalls: Calls = {
  /** Stores the device. Its push token isn't used: the `ControlDoor` sends push messages to the page. */
  'notification/v1.0/update-user-device': ({ bank, person, session, body }: Call<object>) => {
    const device = UserDeviceInfoParams.fromJson(body)
    devicesOf(bank, person).set(device.deviceId, device)
    presentDevices(bank).set(session, device)
    return null
  },
}

export const appVersionCalls: Calls = {
  /** Tells every device that its version is up to date. */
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
