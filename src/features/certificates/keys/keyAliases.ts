import { Prefs } from '../../../platform/Prefs'
import { SecureStore } from '../../../platform/SecureStore'

/**
 * Under which aliases this device has its keys. They belong to the device and outlive every session: otherwise people
 * would have to enrol anew each day.
 */
export const keyAliases = {
  /** "" where this device has no key for the certificate. */
  ofCertificate: (certificateNumber: string) => SecureStore.read(certificateNumber),

  ofSeal: (seal: SealedHere) => (seal.certSerial ? SecureStore.read(sealAlias(seal)) : ''),

  async keep(name: string, alias: string) {
    await SecureStore.write(name, alias)
    Prefs.setBool(hasKeys, true)
  },

  /** Whoever's they are: the services know all of them by this device's number. */
  areThere: () => Prefs.getString(hasKeys) === 'true',
}

const hasKeys = 'HAS_DEVICE_KEYS'

/** A seal's key is found again by where it was made. */
export const sealAlias = ({ fcmToken, deviceId, certSerial }: SealedHere) =>
  `${fcmToken}${deviceId}${certSerial}`

interface SealedHere {
  /** The push token. */
  readonly fcmToken: string
  readonly deviceId: string
  readonly certSerial: string
}

/** For a new key of a certificate. */
export function generateKeyAlias() {
  // A byte above 247 would make some letters likelier than others.
  const bytes = [...crypto.getRandomValues(new Uint8Array(200))].filter((byte) => byte < 248)
  return bytes
    .slice(0, 62)
    .map((byte) => letters[byte % letters.length])
    .join('')
}

const letters = 'ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789'
