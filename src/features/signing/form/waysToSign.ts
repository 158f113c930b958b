import type { TextKey } from '../../../ui_kit/texts/keys'

/** The numbers of the services. */
export const SignType = { signNormal: 1, signSimCA: 2, signRemote: 3 } as const

/** In the order in which they are offered. */
export const waysToSign: readonly WayToSign[] = [
  { signType: SignType.signRemote, label: 'remote_sign_text' },
  { signType: SignType.signNormal, label: 'normal_sign' },
  { signType: SignType.signSimCA, label: 'viettel_remote_ca' },
]

interface WayToSign {
  readonly signType: number
  readonly label: TextKey
}
