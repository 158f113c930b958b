import type { TextKey } from '../../ui_kit/texts/keys'
import { useTexts } from '../../ui_kit/texts/LanguageController'
import styles from './BiometricOptionTile.module.css'
import { biometricLooks, NeutralBiometrics } from './biometricLooks'
import { useDeviceBiometrics } from './deviceBiometrics'

/** Starts the check of finger or face, under the picture of what the device can check. */
export function BiometricOptionTile({ size = 50, labels, onPress }: BiometricOptionTileProps) {
  const t = useTexts()
  const { isAvailable, kind } = useDeviceBiometrics()
  if (!isAvailable) return <NeutralBiometrics className={styles.neutral} size={size} strokeWidth={1.5} />
  if (kind === 'none') return null
  const { icon: Icon, label } = biometricLooks[kind]
  return (
    <button
      type="button"
      className={styles.tile}
      aria-label={t(labels?.[kind] ?? label)}
      onClick={() => onPress()}
    >
      <Icon size={size} strokeWidth={1.5} aria-hidden />
    </button>
  )
}

interface BiometricOptionTileProps {
  /** In pixels; 50 unless told. */
  size?: number
  /** What screen readers say; that it signs in unless told. */
  labels?: Readonly<Record<'face' | 'fingerprint', TextKey>>
  onPress(): void
}
