import { useTexts } from '../texts/LanguageController'
import styles from './DotsLoadingIndicator.module.css'

export function DotsLoadingIndicator() {
  const t = useTexts()
  return (
    <div className={styles.dots} role="status" aria-label={t('loading')}>
      <i />
      <i />
      <i />
    </div>
  )
}
