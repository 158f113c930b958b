import { type CSSProperties, type ReactNode, useLayoutEffect, useRef, useState } from 'react'
import { useTexts } from '../texts/LanguageController'
import styles from './ExpandableText.module.css'

/** A text cut to a few lines, with a link at its end that shows all of it. */
export function ExpandableText({ text, maxLines = 2 }: { text: string; maxLines?: number }) {
  return <Cut maxLines={maxLines}>{text}</Cut>
}

/** Like `ExpandableText`, behind a bold label: "Nội dung: …". */
export function ExpandableLabeledText({ title, content, maxLines = 2 }: ExpandableLabeledTextProps) {
  return (
    <Cut maxLines={maxLines}>
      <b>{title}</b>
      {content}
    </Cut>
  )
}

function Cut({ maxLines, children }: { maxLines: number; children: ReactNode }) {
  const t = useTexts()
  const [isExpanded, setExpanded] = useState(false)
  const [isTooLong, setTooLong] = useState(false)
  const text = useRef<HTMLDivElement>(null)
  const link = useRef<HTMLButtonElement>(null)

  useLayoutEffect(() => {
    const element = text.current
    if (!element) return
    const measure = () => {
      // Measures whether the text is too long when it is cut, even while all of it is shown. The link is hidden
      // meanwhile, because the text may just fit without it.
      const { expanded } = element.dataset
      delete element.dataset.expanded
      if (link.current) link.current.hidden = true
      setTooLong(element.scrollHeight > element.clientHeight + 1)
      if (link.current) link.current.hidden = false
      if (expanded) element.dataset.expanded = expanded
    }
    measure()
    const widths = new ResizeObserver(measure)
    widths.observe(element)
    return () => widths.disconnect()
  }, [children])

  return (
    <div className={styles.frame}>
      <div
        ref={text}
        className={styles.text}
        data-expanded={isExpanded || undefined}
        style={{ '--lines': maxLines } as CSSProperties}
      >
        {isTooLong && (
          <button
            ref={link}
            type="button"
            className={styles.link}
            aria-expanded={isExpanded}
            onClick={() => setExpanded(!isExpanded)}
          >
            {t(isExpanded ? 'collapse' : 'view_more')}
          </button>
        )}
        {children}
      </div>
    </div>
  )
}

interface ExpandableLabeledTextProps {
  title: string
  content: string
  maxLines?: number
}
