import { SessionStore } from '../../../state/Session'
import type { TextKey } from '../../../ui_kit/texts/keys'

/** The services' codes for the ways to sign. */
export const SignType = {
  signNormal: 1,
  signSimCA: 2,
  signRemote: 3,
  viettelCloudCA: 5,
  intrustCA: 6,
} as const

/** Returns the ways in the order of the form. Only the bank's own staff can sign with Intrust. */
export const waysToSign = () =>
  all.filter(({ signType }) => signType !== SignType.intrustCA || SessionStore.current.accountType === 'bank')

const all: readonly WayToSign[] = [
  { signType: SignType.signRemote, label: 'remote_sign_text' },
  { signType: SignType.intrustCA, label: 'intrust_ca' },
  { signType: SignType.signNormal, label: 'normal_sign' },
  { signType: SignType.signSimCA, label: 'viettel_remote_ca' },
  { signType: SignType.viettelCloudCA, label: 'viettel_cloud_ca' },
]

interface WayToSign {
  readonly signType: number
  readonly label: TextKey
}
