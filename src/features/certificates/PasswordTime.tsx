import { Clock, TriangleAlert } from 'lucide-react'
import { useTexts } from '../../ui_kit/texts/LanguageController'
import styles from './PasswordTime.module.css'

/** Shows how long a one-time password is valid. After that, people can get a new one or have to start again. */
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
  /** Null when the password has expired. */
  left: string | null
  onResend?: (() => unknown) | undefined
}
