import { searchForm } from '../../models/diacritics'
import styles from './HighlightedText.module.css'

/** Marks where the text holds what somebody searched for, accents and letter case aside. */
export function HighlightedText({ text, part }: { text: string; part: string }) {
  const searched = searchForm(part)
  const start = searchForm(text).indexOf(searched)
  if (!part || start < 0) return text
  const end = start + searched.length
  return (
    <>
      {text.slice(0, start)}
      <mark className={styles.match}>{text.slice(start, end)}</mark>
      {text.slice(end)}
    </>
  )
}
