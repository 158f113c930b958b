import { type ReactNode, useEffect, useRef, useState } from 'react'
import styles from './SideScroller.module.css'

/** Content that is too wide scrolls sideways, also with the arrow keys. */
export function SideScroller({ label, children }: { label: string; children: ReactNode }) {
  const scroller = useRef<HTMLDivElement>(null)
  const [isTooWide, setTooWide] = useState(false)

  useEffect(() => {
    const element = scroller.current
    if (!element) return
    const sizes = new ResizeObserver(() => setTooWide(element.scrollWidth > element.clientWidth))
    for (const each of [element, ...element.children]) sizes.observe(each)
    return () => sizes.disconnect()
  }, [])

  return (
    // biome-ignore lint/a11y/useSemanticElements: a fieldset has fields in it
    <div
      ref={scroller}
      className={styles.scroller}
      role="group"
      aria-label={label}
      tabIndex={isTooWide ? 0 : undefined}
    >
      {children}
    </div>
  )
}
