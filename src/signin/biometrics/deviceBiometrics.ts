import { useEffect } from 'react'
import { biometricService } from '../../platform/biometrics'
import { useControllerState } from '../../state/hooks'
import { StateController } from '../../state/StateController'

/** Which checks of finger or face this device offers. */
class DeviceBiometrics extends StateController<DeviceBiometricsState> {
  constructor() {
    super({ verify: 'unavailable', signIn: 'unavailable' })
  }

  get canSignIn() {
    return this.state.signIn !== 'none' && this.state.signIn !== 'unavailable'
  }

  /** Asks the device again, because people can add and remove fingers at any time. */
  checkRequested = async () => {
    try {
      const service = await biometricService()
      const verify = service ? biometricKindOf(await service.enrolledClasses()) : 'unavailable'
      this.emit({ verify, signIn: (await service?.keepsTexts()) ? verify : 'unavailable' })
    } catch {
      this.emit({ verify: 'unavailable', signIn: 'unavailable' })
    }
  }
}

export const deviceBiometrics = new DeviceBiometrics()

/**
 * Asks the device when the component appears, and again when the person returns to this tab: they may have changed the
 * settings.
 */
export function useDeviceBiometrics() {
  useEffect(() => {
    const check = () => void deviceBiometrics.checkRequested()
    check()
    document.addEventListener('visibilitychange', check)
    return () => document.removeEventListener('visibilitychange', check)
  }, [])
  return useControllerState(deviceBiometrics)
}

/** Devices tell how safe their checks are, not what they check. So a single "weak" check is taken for a face. */
function biometricKindOf(classes: readonly string[]): BiometricKind {
  if (classes.length === 1 && classes[0] === 'weak') return 'face'
  if (classes.includes('strong') || classes.includes('weak')) return 'fingerprint'
  return classes.includes('any') ? 'any' : 'none'
}

/** `none`: the device could check, but nothing is set up yet. `unavailable`: the device can't check. */
export type BiometricKind = 'face' | 'fingerprint' | 'any' | 'none' | 'unavailable'

/**
 * The kind of check for each purpose. Some devices can verify who is there, but can't store a password for signing in.
 */
export type DeviceBiometricsState = Readonly<Record<'verify' | 'signIn', BiometricKind>>
