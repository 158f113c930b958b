import { useEffect } from 'react'
import { biometricService } from '../../platform/biometrics'
import { useControllerState } from '../../state/hooks'
import { StateController } from '../../state/StateController'

/** How this device knows its owner. It says "none" until it has been asked. */
class DeviceBiometrics extends StateController<DeviceBiometricsState> {
  constructor() {
    super({ isAvailable: false, kind: 'none' })
  }

  /** People enrol and remove fingers at any time. */
  checkRequested = async () => {
    const classes = await enrolledClasses()
    this.emit({ isAvailable: classes !== null, kind: biometricKindOf(classes ?? []) })
  }
}

export const deviceBiometrics = new DeviceBiometrics()

/** Asks the device when the component appears. */
export function useDeviceBiometrics() {
  useEffect(() => void deviceBiometrics.checkRequested(), [])
  return useControllerState(deviceBiometrics)
}

/** Devices name how far they trust a check, not what they look at: faces alone are "weak". */
function biometricKindOf(classes: readonly string[]): BiometricKind {
  if (classes.length === 1 && classes[0] === 'weak') return 'face'
  return classes.includes('strong') || classes.includes('weak') ? 'fingerprint' : 'none'
}

/** Null where nothing can be checked. */
async function enrolledClasses() {
  try {
    return (await (await biometricService())?.enrolledClasses()) ?? null
  } catch {
    return null
  }
}

export type BiometricKind = 'face' | 'fingerprint' | 'none'

interface DeviceBiometricsState {
  readonly isAvailable: boolean
  readonly kind: BiometricKind
}
