import { splitByHits } from '../../models/diacritics'
import styles from './HighlightedText.module.css'

/** Marks where the text holds what somebody searched for, accents and letter case aside. */
export const HighlightedText = ({ text, part, isMarkedOnce = false }: HighlightedTextProps) =>
  splitByHits(text, part).map((piece, index) =>
    index === 1 || (index % 2 === 1 && !isMarkedOnce) ? (
      // biome-ignore lint/suspicious/noArrayIndexKey: the pieces of a text have no other name
      <mark key={index} className={styles.match}>
        {piece}
      </mark>
    ) : (
      piece
    ),
  )

interface HighlightedTextProps {
  text: string
  part: string
  /** Only the first hit. */
  isMarkedOnce?: boolean
}
