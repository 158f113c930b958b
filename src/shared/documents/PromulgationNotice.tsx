import { TriangleAlert } from 'lucide-react'
import { ExpandableText } from '../../ui_kit/sections/ExpandableText'
import { useTexts } from '../../ui_kit/texts/LanguageController'
import styles from './PromulgationNotice.module.css'

/** What somebody said about issuing the document. Nothing without a word or without a name. */
export function PromulgationNotice({ opinion, person }: PromulgationNoticeProps) {
  const t = useTexts()
  if (!opinion || !person) return null
  return (
    <aside className={styles.notice}>
      <TriangleAlert size={18} aria-hidden />
      <div>
        <strong>
          {t('opionion_promugated_from')} {person}
        </strong>
        <ExpandableText text={opinion} />
      </div>
    </aside>
  )
}

interface PromulgationNoticeProps {
  opinion: string | null
  person: string | null
}
