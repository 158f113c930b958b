import { type Session, SessionStore } from '../state/Session'
import { CryptoHelper } from './CryptoHelper'

export const encryptWithSessionKey = (text: string, session = SessionStore.current) =>
  CryptoHelper.aesEncryptToHex(text, ...keyOf(session))

export const decryptWithSessionKey = (hex: string, session = SessionStore.current) =>
  CryptoHelper.aesDecryptFromHex(hex, ...keyOf(session))

export const decryptBytesWithSessionKey = (bytes: Uint8Array<ArrayBuffer>, session = SessionStore.current) =>
  CryptoHelper.aesDecryptBytes(bytes, ...keyOf(session))

/** Enciphers the session key, so that only the owner of the public key can read it. */
export const sessionKeyFor = (publicKey: string, session: Session) =>
  CryptoHelper.rsaEncryptHex(publicKey, session.keyPayload)

/** The key and IV that the services share with this session. */
export type CipherKey = readonly [key: string, iv: string]

/** Throws an error if there is no session key. With an empty key, everybody could read the data. */
export function keyOf({ sessionKey, sessionIv }: Session): CipherKey {
  if (!sessionKey || !sessionIv) throw new Error('Nobody is signed in: there is no session key')
  return [sessionKey, sessionIv]
}
