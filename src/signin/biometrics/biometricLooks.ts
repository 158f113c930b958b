import { createLucideIcon, FingerprintPattern, type LucideIcon, ScanFace } from 'lucide-react'
import type { TextKey } from '../../ui_kit/texts/keys'
import type { BiometricKind } from './deviceBiometrics'

/** A fingerprint in a frame. It is also shown if the device can't check anything. */
export const NeutralBiometrics = createLucideIcon('neutral-biometrics', [
  [
    'path',
    {
      key: 'frame',
      d: 'M3 7V5a2 2 0 0 1 2-2h2M17 3h2a2 2 0 0 1 2 2v2M21 17v2a2 2 0 0 1-2 2h-2M7 21H5a2 2 0 0 1-2-2v-2',
    },
  ],
  [
    'path',
    {
      key: 'finger',
      d: 'M7.5 14v-2a4.5 4.5 0 0 1 9 0v2M10 17c.3-1.5.3-3 .3-5a1.7 1.7 0 0 1 3.4 0c0 2 0 3.5-.3 5',
    },
  ],
])

export const biometricLooks: { readonly [Kind in BiometricKind]?: BiometricLook } = {
  face: {
    icon: ScanFace,
    signIn: 'active_faceid',
    setup: 'notify_setup_faceid',
    verify: 'verify_faceId_note',
  },
  fingerprint: {
    icon: FingerprintPattern,
    signIn: 'active_fingerprint',
    setup: 'notify_setup_fingerprint',
    verify: 'verify_fingerprint_note',
  },
  any: {
    icon: NeutralBiometrics,
    signIn: 'active_biometrics',
    setup: 'notify_setup_biometrics',
    verify: 'verify_biometrics_note',
  },
}

interface BiometricLook {
  readonly icon: LucideIcon
  /** The name of this way to sign in. */
  readonly signIn: TextKey
  /** Says that people have to switch it on first. */
  readonly setup: TextKey
  /** Asks people to confirm something in this way. */
  readonly verify: TextKey
}
