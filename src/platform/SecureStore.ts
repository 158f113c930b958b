import { DeviceTable } from './DeviceTable'
import { Logger } from './Logger'

/** Texts that only this device can read, such as a password kept for the next sign-in. */
interface SecureTexts {
  /** False if the device can't keep secrets. Then don't offer anything that needs them. */
  readonly isAvailable: boolean
  /** "" if there is no such entry, or it can no longer be read. */
  read(key: string): Promise<string>
  write(key: string, value: string): Promise<void>
  delete(key: string): Promise<void>
}

/**
 * The secure store of a browser. The name and the text of each entry are enciphered with keys that are made on this
 * device and can't be exported. On plain http browsers have no ciphers, so there is no secure store.
 */
export const SecureStore: SecureTexts = {
  get isAvailable() {
    return DeviceTable.isAvailable && globalThis.crypto.subtle !== undefined
  },

  async read(key) {
    if (!SecureStore.isAvailable) return ''
    try {
      const keys = await deviceKeys()
      const name = await entryName(keys, key)
      const entry = await entries.get(name)
      if (!entry) return ''
      const bytes = await crypto.subtle.decrypt(cipher(entry.iv, name), keys.texts, entry.text)
      return new TextDecoder().decode(bytes)
    } catch (error) {
      Logger.error('SecureStore', error)
      return ''
    }
  },

  async write(key, value) {
    if (!SecureStore.isAvailable) throw new Error('This device has no secure store')
    const keys = await deviceKeys()
    const name = await entryName(keys, key)
    const iv = crypto.getRandomValues(new Uint8Array(12))
    const text = await crypto.subtle.encrypt(cipher(iv, name), keys.texts, new TextEncoder().encode(value))
    await entries.put(name, { iv, text })
  },

  async delete(key) {
    if (SecureStore.isAvailable) await entries.delete(await entryName(await deviceKeys(), key))
  },
}

interface Entry {
  readonly iv: Uint8Array<ArrayBuffer>
  readonly text: ArrayBuffer
}

interface DeviceKeys {
  readonly names: CryptoKey
  readonly texts: CryptoKey
}

const entries = new DeviceTable<Entry>('secure-store')
const keyTable = new DeviceTable<DeviceKeys>('secure-store-keys')

/** If two windows make keys at the same time, `putFirst` returns the same keys to both. */
const deviceKeys = async () => (await keyTable.get('keys')) ?? keyTable.putFirst('keys', await makeKeys())

const makeKeys = async (): Promise<DeviceKeys> => ({
  names: await crypto.subtle.generateKey({ name: 'HMAC', hash: 'SHA-256' }, false, ['sign']),
  texts: await crypto.subtle.generateKey({ name: 'AES-GCM', length: 256 }, false, ['encrypt', 'decrypt']),
})

/** The name under which an entry is stored. It is computed from the key, and always the same for the same key. */
const entryName = (keys: DeviceKeys, key: string) =>
  crypto.subtle.sign('HMAC', keys.names, new TextEncoder().encode(key))

/** Binds the text to the name of its entry. A text that was moved to another entry can't be read. */
const cipher = (iv: Uint8Array<ArrayBuffer>, name: ArrayBuffer): AesGcmParams => ({
  name: 'AES-GCM',
  iv,
  additionalData: name,
})
