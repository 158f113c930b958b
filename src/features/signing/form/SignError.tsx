import { CircleX } from 'lucide-react'
import type { SignErrorDataMessage } from '../../../network/envelopes'
import { DialogTitleBar } from '../../../ui_kit/dialogs/DialogTitleBar'
import { PopupDialog } from '../../../ui_kit/dialogs/PopupDialog'
import { bringIntoSight } from '../../../ui_kit/forms/bringIntoSight'
import { useLayout } from '../../../ui_kit/look/useLayout'
import { navigation } from '../../../ui_kit/navigator/NavigationService'
import { useTexts } from '../../../ui_kit/texts/LanguageController'
import styles from './SignError.module.css'

/** Tells why signing has failed. If the service gives a longer explanation, a button shows it. */
export function SignError({ error }: { error: SignErrorDataMessage }) {
  const t = useTexts()
  const isTablet = useLayout() === 'tablet'
  const { errorCode, message, reason, solution } = error
  const hasDetail = reason.length > 0 || (isTablet && solution.length > 0)
  return (
    <div ref={bringIntoSight} className={styles.error} role="alert">
      <CircleX size={20} aria-hidden />
      <div>
        {message} [{t('error_code')}: {errorCode}]
        {hasDetail && (
          <button type="button" onClick={() => navigation.show(() => <ErrorDetail error={error} />)}>
            {t('view_detail')}
          </button>
        )}
      </div>
    </div>
  )
}

function ErrorDetail({ error }: { error: SignErrorDataMessage }) {
  const t = useTexts()
  const { errorCode, message, reason, solution } = error
  return (
    <PopupDialog>
      <DialogTitleBar title={t('error_detail')} />
      <div className={styles.detail}>
        <h3>{t('description')}</h3>
        <p>
          {t('error_code')} {errorCode}: {message}
        </p>
        <Explanations title={t('reason')} lead={t('description_reason')} texts={reason} />
        <Explanations title={t('solution')} lead={t('description_solution')} texts={solution} />
      </div>
    </PopupDialog>
  )
}

function Explanations({ title, lead, texts }: ExplanationsProps) {
  if (texts.length === 0) return null
  return (
    <>
      <h3>{title}</h3>
      <p>{lead}</p>
      <ul>
        {texts.map((text, index) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: the service may return a text twice, and the order never changes
          <li key={index}>{text}</li>
        ))}
      </ul>
    </>
  )
}

interface ExplanationsProps {
  title: string
  lead: string
  texts: readonly string[]
}
