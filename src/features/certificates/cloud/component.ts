import { inTime } from '../../../platform/inTime'
import type { CaCertificateEntry, CaRequest } from '../../../platform/RemoteCaChannel'
import { deviceBiometrics } from '../../../signin/biometrics/deviceBiometrics'

/** What the authority's component wants to know, whatever it is asked for. Fails for a token that can't be read. */
export function requestFor(token: string): CaRequest {
  const { verify } = deviceBiometrics.state
  const biometricApiType = verify === 'face' ? '0' : ['none', 'unavailable'].includes(verify) ? '2' : '1'
  return { token, userId: ownerOf(token), biometricApiType }
}

/** The claim that names the account. Whether the token is genuine is for the authority to say. */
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

/** The component asks the person itself. One that never answers has failed after two minutes. */
export const answerOf = (asked: Promise<CaCertificateEntry>) => inTime(asked, 120_000)

export const hasAgreed = ({ resultType }: CaCertificateEntry) => resultType === 'true'
