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

  const axis = isVertical ? 'y' : 'x'
  const { start, offset, scrolled, size } = namesAlong[axis]
  const placeOf = (page: Element) => (page as HTMLElement)[offset]
  const lead = useEffectEvent((behavior: ScrollBehavior) => {
    touched.current = null
    const page = pages.current?.children[index]
    if (page) pages.current?.scrollTo({ [start]: placeOf(page), behavior })
  })
  useLayoutEffect(() => {
    if (shown.current === index) return
    lead(shown.current < 0 || duration === 0 ? 'instant' : 'smooth')
    shown.current = index
  }, [index, duration])

  /** Waits until nothing moves any more, because not all browsers tell when scrolling has ended. */
  const scrolling = () => {
    clearTimeout(settled.current)
    settled.current = window.setTimeout(() => {
      const view = pages.current
      if (!view) return
      const distances = [...view.children].map((page) => Math.abs(placeOf(page) - view[scrolled]))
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
    const places = [...view.children].map(placeOf)
    const moved = view[scrolled] - (places[from] ?? 0)
    const isFar = Math.abs(moved) > view[size] / 10
    const place = places[from + (isFar ? Math.sign(moved) : 0)]
    view.scrollTo({ [start]: place, behavior: 'smooth' })
  }

  return (
    <div
      ref={pages}
      className={styles.pages}
      data-vertical={isVertical || undefined}
      data-scrolls={isFixed ? undefined : axis}
      style={{
        overflow: isFixed ? 'hidden' : undefined,
        gridAutoColumns: isVertical ? undefined : `${part * 100}%`,
        gridAutoRows: isVertical ? `${part * 100}%` : undefined,
      }}
      onScroll={scrolling}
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

/** The browser's names for places and sizes along the pages. */
const namesAlong = {
  x: { start: 'left', offset: 'offsetLeft', scrolled: 'scrollLeft', size: 'clientWidth' },
  y: { start: 'top', offset: 'offsetTop', scrolled: 'scrollTop', size: 'clientHeight' },
} as const

interface PagerProps {
  index: number
  /** 0 shows the page at once, without scrolling. */
  duration: number
  isVertical?: boolean
  /** Only `index` turns the pages, not a finger. */
  isFixed?: boolean
  /** The length of a page, as a fraction of the length of this element. */
  part?: number
  /** Called when a finger has turned to another page. */
  onTurned(index: number): void
  children: readonly ReactNode[]
}
