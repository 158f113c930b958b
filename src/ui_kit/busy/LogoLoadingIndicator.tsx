import logo from '../../../assets/images/logo_orsa.png'
import { useTexts } from '../texts/LanguageController'
import styles from './LogoLoadingIndicator.module.css'

/** The bank's logo in motion: something is on its way. */
export function LogoLoadingIndicator({ message, size = 50 }: { message?: string; size?: number }) {
  const t = useTexts()
  return (
    <div className={styles.indicator} role="status">
      <img src={logo} width={size} height={size} alt={message ? '' : t('loading')} />
      {message}
    </div>
  )
}
