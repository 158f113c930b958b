import { type LucideIcon, Plus } from 'lucide-react'
import cancelledPicture from '../../../assets/images/ic_cancel_follow.svg'
import emptyPicture from '../../../assets/images/ic_empty_data.svg'
import { PrimaryButton } from '../buttons/PrimaryButton'
import { useTexts } from '../texts/LanguageController'
import styles from './EmptyDataView.module.css'

/** Shown if there is no content, or if loading has failed. */
export function EmptyDataView({ message, detail, picture = emptyPicture, action }: EmptyDataViewProps) {
  const Icon = action?.icon ?? Plus
  return (
    <div className={styles.view} role="status">
      <img src={picture} alt="" />
      <p className={styles.message}>{message}</p>
      {detail && <p className={styles.detail}>{detail}</p>}
      {action && (
        <PrimaryButton onClick={() => action.run()}>
          <Icon size={20} aria-hidden />
          {action.label}
        </PrimaryButton>
      )}
    </div>
  )
}

export function NoResultView() {
  const t = useTexts()
  return <EmptyDataView message={`${t('sorry')} ${t('text_no_result')}`} detail={t('text_more')} />
}

export function DocumentCancelledView() {
  const t = useTexts()
  return (
    <EmptyDataView
      picture={cancelledPicture}
      message={t('document_had_cancel_title')}
      detail={t('document_had_cancel_content')}
    />
  )
}

interface EmptyDataViewProps {
  message: string
  detail?: string
  /** The address of a picture that replaces the usual one. */
  picture?: string
  /** A button below the message, such as "try again". */
  action?: { label: string; icon?: LucideIcon; run(): void }
}
