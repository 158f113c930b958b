import { Clock, TriangleAlert } from 'lucide-react'
import { useTexts } from '../../ui_kit/texts/LanguageController'
import styles from './PasswordTime.module.css'

/** How long a one-time password holds. Then another one can be had, or the person has to begin anew. */
export function PasswordTime({ left, onResend }: PasswordTimeProps) {
  const t = useTexts()
  if (left) {
    return (
      <p className={styles.time}>
        <Clock size={16} aria-hidden />
        {t(onResend ? 'remaining' : 'code_holds_for')} <strong>{left}</strong>
      </p>
    )
  }
  if (onResend) {
    return (
      <button type="button" className={styles.resend} onClick={() => onResend()}>
        {t('resend')}
      </button>
    )
  }
  return (
    <p className={styles.time} data-expired role="alert">
      <TriangleAlert size={16} aria-hidden />
      {t('code_expired')}
    </p>
  )
}

interface PasswordTimeProps {
  /** Null when it is over. */
  left: string | null
  onResend?: (() => unknown) | undefined
}
