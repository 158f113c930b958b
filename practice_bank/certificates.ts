import { addYears, subMonths } from 'date-fns'
import { removeVietnameseDiacritics } from '../src/models/diacritics'
import type { Bank } from './Bank'
import { Refusal } from './Call'
import { deviceNames, holdingOf, sealNames } from './data/certificates'
import type { Person } from './data/Person'

// The certificates, seals and devices with which people sign. The bank stores them, so people see new ones on all their
// devices.

export interface PracticeCertificate {
  readonly authority: 'bank' | 'cloud' | 'intrust'
  readonly number: string
  /** Identifies the certificate in other calls. */
  readonly caInfoId: number
  readonly validFrom: Date
  /** For Intrust: 1 is a personal certificate, 2 is for a person in an organisation. Null for other authorities. */
  readonly kind: number | null
  isDefault: boolean
  /** The devices that sign with this certificate, each with its own key. Empty for other authorities than Intrust. */
  readonly devices: KeyDevice[]
}

/** A device with a key that signs or seals. */
export interface KeyDevice {
  readonly id: number
  readonly told: ToldDevice
  readonly registeredAt: Date
  /** Null for invented devices, which can't confirm anything. */
  readonly publicKey: string | null
}

/** A device as the application describes it. */
export interface ToldDevice {
  readonly model: string
  readonly version: string
  readonly deviceName: string
  readonly os: string
  readonly deviceId: string
  readonly fcmToken: string
}

export interface PracticeSeal {
  readonly id: number
  readonly name: string
  readonly serial: string
  readonly validFrom: Date
  /** 7 means handed over to the person, and 8 in use. */
  status: number
  readonly devices: KeyDevice[]
}

/** A device that is registered with the cloud authority. `cloudId` is the authority's id for the device. */
export interface CloudDevice {
  readonly id: number
  readonly cloudId: string
  readonly name: string
  readonly deviceId: string
  readonly registeredAt: Date
}

export const certificatesOf = (bank: Bank, person: Person) =>
  bank.keep(`certificates of ${person.id}`, () => inventCertificates(bank, person))

export function findCertificate(
  bank: Bank,
  person: Person,
  fits: (certificate: PracticeCertificate) => boolean,
) {
  const certificate = certificatesOf(bank, person).find(fits)
  if (!certificate) throw new Refusal('404', 'Không tìm thấy chứng thư của đồng chí')
  return certificate
}

export function addIntrustCertificate(bank: Bank, person: Person, kind: number, device: KeyDevice) {
  const own = certificatesOf(bank, person)
  const place = own.filter(({ authority }) => authority === 'intrust').length + 1
  const certificate = intrustCertificate(bank, person, { place, kind, isDefault: place === 1 })
  certificate.devices.push(device)
  own.push(certificate)
  return certificate
}

export function addBankCertificate(bank: Bank, person: Person) {
  const own = certificatesOf(bank, person)
  const isFirst = !own.some(({ authority }) => authority === 'bank')
  own.push({ ...bankCertificate(bank, person, own.length), isDefault: isFirst })
}

export const sealsOf = (bank: Bank, person: Person) =>
  bank.keep(`seals of ${person.id}`, () => inventSeals(bank, person))

export const cloudDevicesOf = (bank: Bank, person: Person) =>
  bank.keep(`cloud devices of ${person.id}`, () =>
    (holdingOf(person).cloudDevices ?? []).map(
      (cloudId, index): CloudDevice => ({
        id: person.id * 10 + index,
        cloudId,
        name: deviceNames[index % deviceNames.length] ?? '',
        deviceId: `device-${cloudId}`,
        registeredAt: subMonths(bank.now(), 2 + index),
      }),
    ),
  )

/** Returns a new id for a registered device. */
export function nextRegistration(bank: Bank) {
  const last = bank.keep('last registration', () => ({ id: 700_000 }))
  last.id += 1
  return last.id
}

export const keyDevice = (
  bank: Bank,
  told: ToldDevice,
  publicKey: string | null,
  age = { months: 0 },
): KeyDevice => ({
  id: nextRegistration(bank),
  told,
  registeredAt: subMonths(bank.now(), age.months),
  publicKey,
})

// ---- invented certificates, devices and seals ----

/** The first two certificates come from the bank's own authority, the third from the cloud authority. */
function inventCertificates(bank: Bank, person: Person): PracticeCertificate[] {
  const { intrust = [], hasCloudCertificate = false } = holdingOf(person)
  const known = Array.from({ length: person.certificates }, (_, index) =>
    bankCertificate(bank, person, index),
  )
  const ofCloud: PracticeCertificate = {
    ...bankCertificate(bank, person, 2),
    authority: 'cloud',
    isDefault: hasCloudCertificate,
  }
  return [
    ...known.slice(0, 2),
    ...(known.length > 2 || hasCloudCertificate ? [ofCloud] : []),
    ...intrust.map(({ kind, devices }, index) => {
      const certificate = intrustCertificate(bank, person, { place: index + 1, kind, isDefault: index === 0 })
      certificate.devices.push(...otherDevices(bank, devices))
      return certificate
    }),
  ]
}

function bankCertificate(bank: Bank, person: Person, index: number): PracticeCertificate {
  return {
    authority: 'bank',
    number: `54A${index + 1}C7D2E90F${person.id}`,
    caInfoId: person.id * 10 + index,
    validFrom: subMonths(bank.now(), 3 + index * 4),
    kind: null,
    isDefault: index === 0,
    devices: [],
  }
}

function intrustCertificate(
  bank: Bank,
  person: Person,
  { place, kind, isDefault }: { place: number; kind: number; isDefault: boolean },
): PracticeCertificate {
  return {
    authority: 'intrust',
    number: `7C0${place}E5B8A41D${person.id}`,
    caInfoId: person.id * 100 + place,
    validFrom: subMonths(bank.now(), place),
    kind,
    isDefault,
    devices: [],
  }
}

const otherDevices = (bank: Bank, count: number) =>
  Array.from({ length: count }, (_, index) => {
    const deviceName = deviceNames[index % deviceNames.length] ?? ''
    const told = { model: deviceName, version: '17', deviceName, os: 'ios' }
    const ids = { deviceId: `device-${index}`, fcmToken: `push-token-${index}` }
    return keyDevice(bank, { ...told, ...ids }, null, { months: index + 1 })
  })

function inventSeals(bank: Bank, person: Person): PracticeSeal[] {
  return (holdingOf(person).seals ?? []).map((status, index) => ({
    id: 801 + index,
    name: sealNames[index % sealNames.length] ?? '',
    serial: `5EA1${index + 1}D90B${person.id}`,
    validFrom: subMonths(bank.now(), 5 + index),
    status,
    devices: otherDevices(bank, status === 8 ? 1 : 0),
  }))
}

/** The name on a certificate: in capitals, without accents. */
export const holderOf = (person: Person) => removeVietnameseDiacritics(person.fullName).toUpperCase()

export const validToOf = ({ validFrom }: { validFrom: Date }) => addYears(validFrom, 2)
