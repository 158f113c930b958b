import { SquarePen } from 'lucide-react'
import type { ReactNode } from 'react'
import { IconButton } from '../../../ui_kit/buttons/IconButton'
import { ExpandableLabeledText } from '../../../ui_kit/sections/ExpandableText'
import type { TextKey } from '../../../ui_kit/texts/keys'
import { useTexts } from '../../../ui_kit/texts/LanguageController'
import styles from './EntryCard.module.css'

/**
 * One entry of a section: a report, a sub-mission, an instruction or a unit. With `onOpen`, a tap anywhere opens it.
 */
export function EntryCard({ index, heading, label, text, foot, edit, onOpen }: EntryCardProps) {
  const t = useTexts()
  return (
    <article className={styles.card}>
      <b>{index + 1}</b>
      <div className={styles.lines}>
        <div className={styles.heading}>
          {onOpen ? (
            <button type="button" className={styles.open} onClick={onOpen}>
              {heading}
            </button>
          ) : (
            <span>{heading}</span>
          )}
          {edit && (
            <span className={styles.edit}>
              <IconButton icon={SquarePen} label={t(edit.label)} onClick={edit.run} />
            </span>
          )}
        </div>
        <ExpandableLabeledText title={`${t(label)}: `} content={text} maxLines={3} />
        {foot && <div className={styles.foot}>{foot}</div>}
      </div>
    </article>
  )
}

interface EntryCardProps {
  index: number
  heading: ReactNode
  /** Shown before the text. */
  label: TextKey
  text: string
  foot?: ReactNode
  /** Only for people who may change the entry. */
  edit?: { readonly label: TextKey; run(): void } | undefined
  onOpen?(): void
}
