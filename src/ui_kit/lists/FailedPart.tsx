import { RotateCw } from 'lucide-react'
import type { ReactNode } from 'react'
import { useTexts } from '../texts/LanguageController'
import styles from './FailedPart.module.css'

/** Tells people that a part of a page couldn't be loaded. `children` are further buttons. */
export function FailedPart({ message, onRetry, children }: FailedPartProps) {
  const t = useTexts()
  return (
    <div className={styles.part} role="alert">
      <p>{message ?? t('error_data')}</p>
      <button type="button" onClick={onRetry}>
        <RotateCw size={16} aria-hidden />
        {t('retry')}
      </button>
      {children}
    </div>
  )
}

interface FailedPartProps {
  message?: string
  onRetry(): void
  children?: ReactNode
}
