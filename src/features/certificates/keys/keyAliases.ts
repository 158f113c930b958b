import { Prefs } from '../../../platform/Prefs'
import { SecureStore } from '../../../platform/SecureStore'

/**
 * Stores the aliases of the keys on this device. They stay when a session ends. Otherwise people would have to register
 * the device every day.
 */
export const keyAliases = {
  /** Returns "" if this device has no key for the certificate. */
  ofCertificate: (certificateNumber: string) => SecureStore.read(certificateNumber),

  ofSeal: (seal: SealedHere) => (seal.certSerial ? SecureStore.read(sealAlias(seal)) : ''),

  async keep(name: string, alias: string) {
    await SecureStore.write(name, alias)
    Prefs.setBool(hasKeys, true)
  },

  /** Whether anybody has a key on this device. If so, the device must keep its id, or the keys would be useless. */
  areThere: () => Prefs.getString(hasKeys) === 'true',
}

const hasKeys = 'HAS_DEVICE_KEYS'

/** The alias of a seal's key contains the device and push token with which it was made. */
export const sealAlias = ({ fcmToken, deviceId, certSerial }: SealedHere) =>
  `${fcmToken}${deviceId}${certSerial}`

interface SealedHere {
  /** The push token. */
  readonly fcmToken: string
  readonly deviceId: string
  readonly certSerial: string
}

export function generateKeyAlias() {
  // 248 is four times 62. Higher bytes would make some letters likelier than others.
  const bytes = [...crypto.getRandomValues(new Uint8Array(200))].filter((byte) => byte < 248)
  return bytes
    .slice(0, 62)
    .map((byte) => letters[byte % letters.length])
    .join('')
}

const letters = 'ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789'
