import { Ellipsis } from 'lucide-react'
import { useTexts } from '../../../ui_kit/texts/LanguageController'
import styles from './MoreInformationButton.module.css'

/** A button over the document. It shrinks when people scroll down. */
export function MoreInformationButton({ isCompact, onPress }: { isCompact: boolean; onPress(): void }) {
  const t = useTexts()
  return (
    <button
      type="button"
      className={styles.button}
      data-compact={isCompact || undefined}
      aria-label={t('more_information')}
      onClick={() => onPress()}
    >
      <Ellipsis size={24} aria-hidden />
      <span className={styles.label}>
        <span>{t('more_information')}</span>
      </span>
    </button>
  )
}
