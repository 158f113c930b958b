import { useEffect } from 'react'
import { biometricService } from '../../platform/biometrics'
import { useControllerState } from '../../state/hooks'
import { StateController } from '../../state/StateController'

/** How this device knows its owner. */
class DeviceBiometrics extends StateController<DeviceBiometricsState> {
  constructor() {
    super({ verify: 'unavailable', signIn: 'unavailable' })
  }

  get canSignIn() {
    return this.state.signIn !== 'none' && this.state.signIn !== 'unavailable'
  }

  /** People enrol and remove fingers at any time. */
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

/** Asks the device when the component appears, and when the person comes back from another tab: there it may have changed. */
export function useDeviceBiometrics() {
  useEffect(() => {
    const check = () => void deviceBiometrics.checkRequested()
    check()
    document.addEventListener('visibilitychange', check)
    return () => document.removeEventListener('visibilitychange', check)
  }, [])
  return useControllerState(deviceBiometrics)
}

/** Devices name how far they trust a check, not what they look at: faces alone are "weak". */
function biometricKindOf(classes: readonly string[]): BiometricKind {
  if (classes.length === 1 && classes[0] === 'weak') return 'face'
  if (classes.includes('strong') || classes.includes('weak')) return 'fingerprint'
  return classes.includes('any') ? 'any' : 'none'
}

/** "none": nobody has enrolled anything yet. "unavailable": the device can't do it. */
export type BiometricKind = 'face' | 'fingerprint' | 'any' | 'none' | 'unavailable'

/** What finger or face are asked for: some devices confirm who is there, but keep no password. */
export type DeviceBiometricsState = Readonly<Record<'verify' | 'signIn', BiometricKind>>
