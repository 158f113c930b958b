import { splitByHits } from '../../models/diacritics'
import styles from './HighlightedText.module.css'

/** Marks `part` wherever the text contains it. Accents and capital letters don't matter. */
export const HighlightedText = ({ text, part, isMarkedOnce = false }: HighlightedTextProps) =>
  splitByHits(text, part).map((piece, index) => {
    const isHit = index % 2 === 1
    const isMarked = isHit && (index === 1 || !isMarkedOnce)
    if (!isMarked) return piece
    return (
      // biome-ignore lint/suspicious/noArrayIndexKey: the pieces of a text have no other name
      <mark key={index} className={styles.match}>
        {piece}
      </mark>
    )
  })

interface HighlightedTextProps {
  text: string
  part: string
  isMarkedOnce?: boolean
}
