/** The certificates, devices and seals that people have besides the certificates of the bank's own authority. */
interface Holding {
  /** Kind 1 is a personal certificate, 2 is for a person in an organisation, and 3 is unknown to the application. */
  readonly intrust?: readonly { readonly kind: number; readonly devices: number }[]
  /** How many old registrations there are of the device with which the person signs in. */
  readonly staleRegistrations?: number
  /** The cloud authority's ids for the person's registered devices. */
  readonly cloudDevices?: readonly string[]
  /**
   * Whether the person has a certificate of the cloud authority and uses it by default. Other people have one only if
   * they have three `certificates`: the third one is of this authority.
   */
  readonly hasCloudCertificate?: boolean
  /** The status of each seal that the person keeps for the organisation. */
  readonly seals?: readonly number[]
  /** How many requests to sign or seal the person has confirmed in the past. */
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
  // An expired registration of the device "VT-1", which tests and the try-out page use.
  'hung.dinh': { cloudDevices: ['VT-1-2023'] },
  'minh.hoang': { cloudDevices: ['VT-21', 'VT-22', 'VT-23', 'VT-24', 'VT-25'] },
  'tung.mac': { intrust: [{ kind: 2, devices: 0 }], staleRegistrations: 2 },
  'thuy.vu': { seals: [7, 8, 10, 13], confirmedRequests: 45 },
}

export const holdingOf = ({ userName }: { userName: string }): Holding => holdings[userName] ?? {}

export const deviceNames = ['iPhone 15', 'Galaxy S24', 'iPad Air', 'Pixel 8', 'Redmi Note 13']

export const sealNames = [
  'Ngân hàng Orsa',
  'Công đoàn Ngân hàng Orsa',
  'Đảng bộ Ngân hàng Orsa',
  'Đoàn Thanh niên Ngân hàng Orsa',
]
