import { RotateCw } from 'lucide-react'
import { useTexts } from '../texts/LanguageController'
import styles from './FailedPart.module.css'

/** Says that a part of a screen did not load, and asks for it again. */
export function FailedPart({ message, onRetry }: { message?: string; onRetry(): void }) {
  const t = useTexts()
  return (
    <div className={styles.part} role="alert">
      <p>{message ?? t('error_data')}</p>
      <button type="button" onClick={onRetry}>
        <RotateCw size={16} aria-hidden />
        {t('retry')}
      </button>
    </div>
  )
}
