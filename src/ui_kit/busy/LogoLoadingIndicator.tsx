import { logoPath } from '../look/logoPath'
import { useTexts } from '../texts/LanguageController'
import styles from './LogoLoadingIndicator.module.css'

export function LogoLoadingIndicator({ message, size = 50 }: { message?: string; size?: number }) {
  const t = useTexts()
  return (
    <div className={styles.indicator} role="status">
      <img src={logoPath} width={size} height={size} alt={message ? '' : t('loading')} />
      {message}
    </div>
  )
}
