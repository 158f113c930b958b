import { useTexts } from '../../ui_kit/texts/LanguageController'
import styles from './TemplateLinks.module.css'

/** Two links beside the label of a comment: one chooses a template, the other saves the comment as a template. */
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
