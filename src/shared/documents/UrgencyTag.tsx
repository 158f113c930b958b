import { urgencyOf } from '../../services/documents/urgency'
import { useTexts } from '../../ui_kit/texts/LanguageController'
import styles from './UrgencyTag.module.css'

export function UrgencyTag({ priorityId }: { priorityId: number }) {
  const t = useTexts()
  const urgency = urgencyOf(priorityId)
  return (
    urgency && (
      <span className={styles.tag} data-urgency={urgency}>
        {t(urgency)}
      </span>
    )
  )
}
