import { createLucideIcon, FingerprintPattern, ScanFace } from 'lucide-react'

/** The picture of what a device checks, and the name of the sign-in by it. */
export const biometricLooks = {
  face: { icon: ScanFace, label: 'active_faceid' },
  fingerprint: { icon: FingerprintPattern, label: 'active_fingerprint' },
} as const

/** A finger in a frame, for devices that check nothing. */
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
