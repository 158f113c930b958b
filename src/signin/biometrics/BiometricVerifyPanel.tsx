import { useTexts } from '../../ui_kit/texts/LanguageController'
import { BiometricLogin } from './BiometricLogin'
import { BiometricOptionTile } from './BiometricOptionTile'
import styles from './BiometricVerifyPanel.module.css'
import { biometricLooks } from './biometricLooks'
import { useDeviceBiometrics } from './deviceBiometrics'

export function BiometricVerifyPanel({ onResult }: { onResult(hasPassed: boolean): void }) {
  const t = useTexts()
  const look = biometricLooks[useDeviceBiometrics().verify]
  const verify = async () => onResult(await BiometricLogin.authenticate())
  return (
    <div className={styles.panel}>
      <BiometricOptionTile purpose="verify" size={100} onPress={verify} />
      <strong>{t('verify_user_note')}</strong>
      {look && <p>{t(look.verify)}</p>}
    </div>
  )
}
