import { FingerprintPattern, ScanFace } from 'lucide-react'

/** The picture of what a device checks, and the name of the sign-in by it. */
export const biometricLooks = {
  face: { icon: ScanFace, label: 'active_faceid' },
  fingerprint: { icon: FingerprintPattern, label: 'active_fingerprint' },
} as const
