import { type ReactNode, useEffect, useEffectEvent, useRef } from 'react'
import styles from './PullForMore.module.css'
import { scrolledBy } from './pull'

/**
 * The last element of a scrolling list. It asks for more rows when people scroll down to it. If the list is too short
 * to scroll, they can press it.
 */
export function PullForMore({ closeEnough = 15, onMore, children }: PullForMoreProps) {
  const end = useRef<HTMLButtonElement>(null)
  const follow = useEffectEvent((scroller: HTMLElement, before: number) => {
    const { clientHeight, scrollHeight } = scroller
    const scrolled = scrolledBy(scroller)
    if (scrolled > before && scrollHeight - clientHeight - scrolled <= closeEnough) onMore()
  })
  useEffect(() => {
    const scroller = end.current?.parentElement
    if (!scroller) return
    let before = scrolledBy(scroller)
    const scrolled = () => {
      follow(scroller, before)
      before = scrolledBy(scroller)
    }
    scroller.addEventListener('scroll', scrolled, { passive: true })
    return () => scroller.removeEventListener('scroll', scrolled)
  }, [])
  return (
    <button ref={end} type="button" className={styles.end} onClick={onMore}>
      {children}
    </button>
  )
}

interface PullForMoreProps {
  /** How close to the end people have to scroll, in pixels. */
  closeEnough?: number
  onMore(): void
  children: ReactNode
}
