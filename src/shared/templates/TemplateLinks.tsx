import { useTexts } from '../../ui_kit/texts/LanguageController'
import styles from './TemplateLinks.module.css'

/** Beside the label of a comment: takes its text from the person's own ones, or keeps it among them. */
export function TemplateLinks({ onChoose, onSave }: { onChoose(): void; onSave(): void }) {
  const t = useTexts()
  return (
    <div className={styles.links}>
      <button type="button" onClick={() => onChoose()}>
        {t('select_template')}
      </button>
      <button type="button" onClick={() => onSave()}>
        {t('save_template_comment')}
      </button>
    </div>
  )
}
