import { TriangleAlert } from 'lucide-react'
import { ExpandableText } from '../../ui_kit/sections/ExpandableText'
import { useTexts } from '../../ui_kit/texts/LanguageController'
import styles from './PromulgationNotice.module.css'

/** A person's opinion on issuing the document. Shows nothing if the opinion or the name is missing. */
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
