import { useTexts } from '../../ui_kit/texts/LanguageController'
import styles from './BiometricOptionTile.module.css'
import { biometricLooks, NeutralBiometrics } from './biometricLooks'
import { type DeviceBiometricsState, useDeviceBiometrics } from './deviceBiometrics'

/** A button for the check of finger or face, with an icon of what the device can check. */
export function BiometricOptionTile({ purpose, size = 50, onPress }: BiometricOptionTileProps) {
  const t = useTexts()
  const kind = useDeviceBiometrics()[purpose]
  if (kind === 'unavailable') {
    return <NeutralBiometrics className={styles.neutral} size={size} strokeWidth={1.5} />
  }
  const look = biometricLooks[kind]
  if (!look) return null
  return (
    <button type="button" className={styles.tile} aria-label={t(look[purpose])} onClick={() => onPress()}>
      <look.icon size={size} strokeWidth={1.5} aria-hidden />
    </button>
  )
}

interface BiometricOptionTileProps {
  purpose: keyof DeviceBiometricsState
  /** In pixels. */
  size?: number
  onPress(): void
}
