import { type ReactNode, useEffectEvent, useLayoutEffect, useRef } from 'react'
import styles from './Pager.module.css'

/** Pages side by side, or one below the other, that people turn with a finger. */
export function Pager({
  index,
  duration,
  isVertical = false,
  isFixed = false,
  part = 1,
  onTurned,
  children,
}: PagerProps) {
  const pages = useRef<HTMLDivElement>(null)
  const shown = useRef(-1)
  const settled = useRef(0)
  /** The page that the finger moves. Null if there is none. */
  const touched = useRef<number>(null)

  const placeOf = (page: HTMLElement) => (isVertical ? page.offsetTop : page.offsetLeft)
  const lead = useEffectEvent((behavior: ScrollBehavior) => {
    touched.current = null
    const page = pages.current?.children[index]
    if (page instanceof HTMLElement)
      pages.current?.scrollTo({ [isVertical ? 'top' : 'left']: placeOf(page), behavior })
  })
  useLayoutEffect(() => {
    if (shown.current === index) return
    lead(shown.current < 0 || duration === 0 ? 'instant' : 'smooth')
    shown.current = index
  }, [index, duration])

  /** Waits until nothing moves any more, because not all browsers tell when scrolling has ended. */
  const scrolled = () => {
    clearTimeout(settled.current)
    settled.current = window.setTimeout(() => {
      const { scrollTop = 0, scrollLeft = 0, children } = pages.current ?? {}
      const offset = isVertical ? scrollTop : scrollLeft
      const distances = [...(children ?? [])].map((page) => Math.abs(placeOf(page as HTMLElement) - offset))
      const nearest = distances.indexOf(Math.min(...distances))
      if (nearest < 0 || nearest === shown.current) return
      shown.current = nearest
      onTurned(nearest)
    }, 100)
  }

  /** On a rotated page, Chromium may stop between two pages. This moves on in the direction of the finger. */
  const scrollEnded = () => {
    const { current: view } = pages
    const { current: from } = touched
    touched.current = null
    if (from === null || !view?.closest('[data-turns]')) return
    const places = [...view.children].map((page) => placeOf(page as HTMLElement))
    const moved = (isVertical ? view.scrollTop : view.scrollLeft) - (places[from] ?? 0)
    const isFar = Math.abs(moved) > (isVertical ? view.clientHeight : view.clientWidth) / 10
    const place = places[from + (isFar ? Math.sign(moved) : 0)]
    view.scrollTo({ [isVertical ? 'top' : 'left']: place, behavior: 'smooth' })
  }

  return (
    <div
      ref={pages}
      className={styles.pages}
      data-vertical={isVertical || undefined}
      data-scrolls={isFixed ? undefined : isVertical ? 'y' : 'x'}
      style={{
        overflow: isFixed ? 'hidden' : undefined,
        gridAutoColumns: isVertical ? undefined : `${part * 100}%`,
        gridAutoRows: isVertical ? `${part * 100}%` : undefined,
      }}
      onScroll={scrolled}
      onScrollEnd={scrollEnded}
      onTouchStart={() => {
        touched.current = shown.current
      }}
      tabIndex={isFixed ? undefined : 0}
    >
      {children}
    </div>
  )
}

interface PagerProps {
  index: number
  /** 0 shows the page at once, without scrolling. */
  duration: number
  isVertical?: boolean
  /** Only `index` turns the pages, not a finger. */
  isFixed?: boolean
  /** The part of the room that one page takes. */
  part?: number
  /** Called when a finger has turned to another page. */
  onTurned(index: number): void
  children: readonly ReactNode[]
}
