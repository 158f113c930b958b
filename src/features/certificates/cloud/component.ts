import { inTime } from '../../../platform/inTime'
import type { CaCertificateEntry, CaRequest } from '../../../platform/RemoteCaChannel'
import { deviceBiometrics } from '../../../signin/biometrics/deviceBiometrics'

/**
 * Returns the values that every request to Viettel's component needs. Throws an error if the token can't be read.
 */
export function requestFor(token: string): CaRequest {
  const { verify } = deviceBiometrics.state
  const biometricApiType = verify === 'face' ? '0' : ['none', 'unavailable'].includes(verify) ? '2' : '1'
  return { token, userId: ownerOf(token), biometricApiType }
}

/** Returns the account that the token names. Viettel checks whether the token is genuine. */
export function ownerOf(token: string): string {
  const parts = token.split('.')
  if (parts.length !== 3) throw new Error('Invalid token')
  try {
    const text = atob((parts[1] ?? '').replaceAll('-', '+').replaceAll('_', '/'))
    const claims = JSON.parse(new TextDecoder().decode(Uint8Array.from(text, (char) => char.charCodeAt(0))))
    return `${claims.sub ?? ''}`
  } catch (cause) {
    throw new Error('Invalid payload', { cause })
  }
}

/** Waits while Viettel's component asks the person. Throws an error if there is no answer after two minutes. */
export const answerOf = (asked: Promise<CaCertificateEntry>) => inTime(asked, 120_000)

export const hasAgreed = ({ resultType }: CaCertificateEntry) => resultType === 'true'
