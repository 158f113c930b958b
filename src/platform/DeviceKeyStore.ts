import { DeviceTable } from './DeviceTable'

/**
 * Key pairs with which this device signs, each under an alias. No script can read or export a private key. The keys
 * belong to the device, so they stay after a sign-out.
 *
 *   const publicKey = await DeviceKeyStore.generateKeyPair(alias)
 *   const response = await DeviceKeyStore.verifyChallenge(alias, challenge)
 */
export const DeviceKeyStore = {
  /** Returns the public key in SPKI form, as Base64. */
  generateKeyPair: (alias: string) =>
    told('RSA-100', async () => {
      // On plain http `crypto.subtle` is missing, and this throws.
      const pair = await crypto.subtle.generateKey(rsa, false, ['sign', 'verify'])
      await pairs.put(alias, pair)
      return base64(await crypto.subtle.exportKey('spki', pair.publicKey))
    }),

  /** Signs a challenge. Check the person's finger or face before. */
  verifyChallenge: (alias: string, challenge: string) =>
    told('RSA-200', async () => {
      const pair = await pairs.get(alias)
      if (!pair) throw new Error('There is no key under this alias')
      const bytes = new TextEncoder().encode(challenge)
      return base64(await crypto.subtle.sign(rsa.name, pair.privateKey, bytes))
    }),
}

/** Thrown if the device can't make a key (RSA-100) or can't sign (RSA-200). People tell the help desk the code. */
export class KeyStoreError extends Error {
  constructor(
    readonly code: 'RSA-100' | 'RSA-200',
    cause: unknown,
  ) {
    super(code, { cause })
  }
}

const pairs = new DeviceTable<CryptoKeyPair>('device-keys')

const rsa = {
  name: 'RSASSA-PKCS1-v1_5',
  hash: 'SHA-256',
  modulusLength: 2048,
  publicExponent: new Uint8Array([1, 0, 1]),
}

const base64 = (bytes: ArrayBuffer) => btoa(String.fromCharCode(...new Uint8Array(bytes)))

async function told(code: KeyStoreError['code'], run: () => Promise<string>) {
  try {
    return await run()
  } catch (error) {
    throw new KeyStoreError(code, error)
  }
}
