import { type Session, SessionStore } from '../state/Session'
import { CryptoHelper } from './CryptoHelper'

export const encryptWithSessionKey = (text: string, session = SessionStore.current) =>
  CryptoHelper.aesEncryptToHex(text, ...keyOf(session))

export const decryptWithSessionKey = (hex: string, session = SessionStore.current) =>
  CryptoHelper.aesDecryptFromHex(hex, ...keyOf(session))

export const decryptBytesWithSessionKey = (bytes: Uint8Array<ArrayBuffer>, session = SessionStore.current) =>
  CryptoHelper.aesDecryptBytes(bytes, ...keyOf(session))

/** The session key as only the owner of the public key can read it. */
export const sessionKeyFor = (publicKey: string, session: Session) =>
  CryptoHelper.rsaEncryptHex(publicKey, session.keyPayload)

/** As the services agreed on them with this person's device. */
export type CipherKey = readonly [key: string, iv: string]

/** An empty key would be one that everybody knows. */
export function keyOf({ sessionKey, sessionIv }: Session): CipherKey {
  if (!sessionKey || !sessionIv) throw new Error('Nobody is signed in: there is no session key')
  return [sessionKey, sessionIv]
}
