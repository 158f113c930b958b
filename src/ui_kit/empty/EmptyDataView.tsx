import { type LucideIcon, Plus } from 'lucide-react'
import cancelledPicture from '../../../assets/images/ic_cancel_follow.svg'
import emptyPicture from '../../../assets/images/ic_empty_data.svg'
import { PrimaryButton } from '../buttons/PrimaryButton'
import { useTexts } from '../texts/LanguageController'
import styles from './EmptyDataView.module.css'

/** Shown if there is nothing to show, or if loading has failed. */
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

/** Shown if the search of a whole page has found nothing. */
export function NoResultView() {
  const t = useTexts()
  return <EmptyDataView message={`${t('sorry')} ${t('text_no_result')}`} detail={t('text_more')} />
}

/** Replaces a document that was cancelled in the meantime. */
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
  /** The address of another picture than the empty page. */
  picture?: string
  /** A button that leads on from here. */
  action?: { label: string; icon?: LucideIcon; run(): void }
}
