import type { BiometricService } from './biometrics'
import { DeviceTable } from './DeviceTable'
import { Logger } from './Logger'
import { Prefs } from './Prefs'

/**
 * Checks finger or face through the browser. Each person has a passkey, which the device uses only after such a check.
 * The passkey returns a secret, which is always the same and stored nowhere. Only this secret opens the stored text.
 */
export const passkeyBiometrics: BiometricService = {
  async enrolledClasses() {
    owners = readOwners()
    await owners
    return ['any']
  },

  async keepsTexts() {
    // Some browsers don't tell whether passkeys return a secret. Then this is known only after the first passkey was
    // made.
    const can = await PublicKeyCredential.getClientCapabilities?.()
    return can?.['extension:prf'] !== false && Prefs.getString(givesNoSecret) !== navigator.userAgent
  },

  authenticate: async (person) => (await ask(person)) !== null,

  async unlock(person) {
    const locked = (await ownerOf(person))?.locked
    const secret = locked && (await ask(person))?.results?.first
    if (!secret) return null
    const { privateKey, iv, text } = locked
    const wrapping = await wrappingKey(secret)
    const key = await crypto.subtle.unwrapKey('pkcs8', privateKey, wrapping, aes(iv), rsa, false, ['decrypt'])
    return new TextDecoder().decode(await crypto.subtle.decrypt(rsa, key, text))
  },

  has: async (person) => Boolean((await ownerOf(person))?.locked),

  async write(person, text) {
    const lock = (await ownerOf(person))?.locked ?? (await makeLock(person))
    if (!lock) return
    const bytes = new TextEncoder().encode(text)
    const locked = { ...lock, text: await crypto.subtle.encrypt(rsa, lock.publicKey, bytes) }
    await changeOwner(person, () => ({ locked }))
  },

  /** Deletes the text and its passkey. People who have lost the passkey get a new one with the next text. */
  delete: (person) =>
    changeOwner(person, ({ locked, passkey }) => ({ locked: null, passkey: locked ? null : passkey })),
}

// ---- who has a passkey here ----

interface Owner {
  /** Null if it was removed from the device. */
  readonly passkey: ArrayBuffer | null
  /** The id of the user. A new passkey with the same id replaces the former one. */
  readonly user: Uint8Array<ArrayBuffer>
  /** How often in a row the person has refused. */
  readonly refusals: number
  readonly locked: (Lock & { readonly text: ArrayBuffer }) | null
}

type Owners = ReadonlyMap<string, Owner>

/** Loaded before people tap a button, because some browsers allow a check only right after the tap. */
let owners: Promise<Owners> | undefined

const table = new DeviceTable<Owners>('passkeys')
const readOwners = async (): Promise<Owners> => (await table.get('owners')) ?? new Map()

async function ownerOf(person: string) {
  owners ??= readOwners()
  return (await owners).get(person)
}

async function changeOwner(person: string, change: (former: Owner) => Partial<Owner>) {
  // Another window may have changed the data of other people.
  const stored = await readOwners()
  const former = stored.get(person) ?? { passkey: null, user: random(16), refusals: 0, locked: null }
  const changed = new Map(stored).set(person, { ...former, ...change(former) })
  await table.put('owners', changed)
  owners = Promise.resolve(changed)
}

/** Like `changeOwner`, but ignores failures: a passed check counts even if the device has no room to store this. */
const noteOwner: typeof changeOwner = (person, change) =>
  changeOwner(person, change).catch((error) => Logger.info('passkeys', error))

// ---- the passkeys ----

/**
 * Asks the person for finger or face. The first time this makes the passkey. Returns null if the check fails or is
 * cancelled.
 */
async function ask(person: string): Promise<AuthenticationExtensionsPRFOutputs | null> {
  const { passkey = null, user = random(16) } = (await ownerOf(person)) ?? {}
  try {
    const answer = await (passkey ? askPasskey(passkey) : makePasskey(person, user))
    await noteOwner(person, () => ({ passkey: answer.rawId, user, refusals: 0 }))
    const prf = answer.getClientExtensionResults().prf ?? {}
    // Remember that this version of the browser returns no secret. A newer one may.
    if (!prf.enabled && !prf.results) Prefs.setString(givesNoSecret, navigator.userAgent)
    return hasChecked(answer) ? prf : null
  } catch (error) {
    if (!(error instanceof DOMException)) throw error
    if (passkey && error.name === 'NotAllowedError') await noteOwner(person, afterRefusal)
    return null
  }
}

/**
 * Browsers don't tell whether a passkey was removed in the device's settings or the person has cancelled. After two
 * refusals the passkey counts as removed, so that people can get a new one. But if it locks a text, it is kept, because
 * nothing else can open that text.
 */
const afterRefusal = ({ locked, refusals }: Owner): Partial<Owner> =>
  locked || refusals === 0 ? { refusals: refusals + 1 } : { passkey: null, refusals: 0 }

const askPasskey = async (id: ArrayBuffer) =>
  (await navigator.credentials.get({
    publicKey: {
      challenge: random(32),
      allowCredentials: [{ type: 'public-key', id, transports: ['internal'] }],
      userVerification: 'required',
      extensions,
    },
  })) as PublicKeyCredential

const makePasskey = async (person: string, id: Uint8Array<ArrayBuffer>) =>
  (await navigator.credentials.create({
    publicKey: {
      challenge: random(32),
      rp: { name: 'Tessel' },
      user: { id, name: person, displayName: person },
      pubKeyCredParams: [-7, -257].map((alg) => ({ type: 'public-key', alg })),
      // Without a resident key, Android returns no secret.
      authenticatorSelection: {
        authenticatorAttachment: 'platform',
        residentKey: 'required',
        userVerification: 'required',
      },
      extensions,
    },
  })) as PublicKeyCredential

/** The secret depends on this text. Never change it, or stored texts can't be opened. */
const extensions = { prf: { eval: { first: new TextEncoder().encode('Tessel') } } }

const givesNoSecret = 'passkeysGiveNoSecret'

/** Whether the person was really checked by finger or face, and not only present. */
function hasChecked(answer: PublicKeyCredential) {
  const response = answer.response as AuthenticatorAttestationResponse | AuthenticatorAssertionResponse
  const data = 'authenticatorData' in response ? response.authenticatorData : response.getAuthenticatorData()
  return ((new Uint8Array(data)[32] ?? 0) & 4) !== 0
}

const random = (length: number) => crypto.getRandomValues(new Uint8Array(length))

// ---- the locks ----

/**
 * The public key locks a text without asking anybody. The private key opens it, and is itself enciphered with the
 * secret of the passkey.
 */
interface Lock {
  readonly publicKey: CryptoKey
  readonly privateKey: ArrayBuffer
  readonly iv: Uint8Array<ArrayBuffer>
}

async function makeLock(person: string): Promise<Lock | null> {
  let answer = await ask(person)
  // Some devices return the secret only when the new passkey is used.
  if (answer?.enabled && !answer.results) answer = await ask(person)
  const secret = answer?.results?.first
  if (!secret) return null

  const size = { modulusLength: 2048, publicExponent: new Uint8Array([1, 0, 1]) }
  const usages = ['encrypt', 'decrypt'] as const
  const { publicKey, privateKey } = await crypto.subtle.generateKey({ ...rsa, ...size }, true, usages)
  const iv = random(12)
  const wrapping = await wrappingKey(secret)
  return { publicKey, privateKey: await crypto.subtle.wrapKey('pkcs8', privateKey, wrapping, aes(iv)), iv }
}

const rsa = { name: 'RSA-OAEP', hash: 'SHA-256' }
const aes = (iv: Uint8Array<ArrayBuffer>) => ({ name: 'AES-GCM', iv })
const wrappingKey = (secret: BufferSource) =>
  crypto.subtle.importKey('raw', secret, 'AES-GCM', false, ['wrapKey', 'unwrapKey'])
