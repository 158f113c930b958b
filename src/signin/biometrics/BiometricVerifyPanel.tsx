import { useTexts } from '../../ui_kit/texts/LanguageController'
import { BiometricLogin } from './BiometricLogin'
import { BiometricOptionTile } from './BiometricOptionTile'
import styles from './BiometricVerifyPanel.module.css'
import { useDeviceBiometrics } from './deviceBiometrics'

/** Has something confirmed by finger or face. */
export function BiometricVerifyPanel({ onResult }: { onResult(hasPassed: boolean): void }) {
  const t = useTexts()
  const { kind } = useDeviceBiometrics()
  const verify = async () => onResult(await BiometricLogin.authenticate())
  return (
    <div className={styles.panel}>
      <BiometricOptionTile size={100} labels={notes} onPress={verify} />
      <strong>{t('verify_user_note')}</strong>
      {kind !== 'none' && <p>{t(notes[kind])}</p>}
    </div>
  )
}

const notes = { face: 'verify_faceId_note', fingerprint: 'verify_fingerprint_note' } as const
