/** What people hold beside the certificates of the bank's own authority. */
interface Holding {
  /** By kind: 1 is a person's own certificate, 2 one of a person in an organisation. Each with its devices. */
  readonly intrust?: readonly { readonly kind: number; readonly devices: number }[]
  /** Old registrations of whatever device the person signs in with. */
  readonly staleRegistrations?: number
  /** At the cloud authority: the devices, by the number that its component has there. */
  readonly cloudDevices?: readonly string[]
  /** An own certificate there, which is the usual one. Others have theirs among the three that they hold. */
  readonly hasCloudCertificate?: boolean
  /** Of the organisation, by the state in which each is. */
  readonly seals?: readonly number[]
  /** Requests that were confirmed long ago. */
  readonly confirmedRequests?: number
}

const holdings: Readonly<Record<string, Holding>> = {
  'phuong.do': {
    intrust: [
      { kind: 1, devices: 0 },
      { kind: 3, devices: 5 },
    ],
    hasCloudCertificate: true,
    cloudDevices: ['VT-7'],
  },
  // A practice device is "VT-1": this registration of it has lapsed.
  'hung.dinh': { cloudDevices: ['VT-1-2023'] },
  'minh.hoang': { cloudDevices: ['VT-21', 'VT-22', 'VT-23', 'VT-24', 'VT-25'] },
  'tung.mac': { intrust: [{ kind: 2, devices: 0 }], staleRegistrations: 2 },
  'thuy.vu': { seals: [7, 8, 10, 13], confirmedRequests: 45 },
}

export const holdingOf = ({ userName }: { userName: string }): Holding => holdings[userName] ?? {}

export const deviceNames = ['iPhone 15', 'Galaxy S24', 'iPad Air', 'Pixel 8', 'Redmi Note 13']

/** Of the organisation. */
export const sealNames = [
  'Ngân hàng Orsa',
  'Công đoàn Ngân hàng Orsa',
  'Đảng bộ Ngân hàng Orsa',
  'Đoàn Thanh niên Ngân hàng Orsa',
]
