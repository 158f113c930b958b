import { type ReactNode, useEffect, useEffectEvent, useLayoutEffect, useMemo, useRef, useState } from 'react'
import { flushSync } from 'react-dom'
import { ToTopButton } from '../../ui_kit/buttons/ToTopButton'
import { useTexts } from '../../ui_kit/texts/LanguageController'
import { tapListener } from '../../ui_kit/zoom/taps'
import { watchFingers } from '../../ui_kit/zoom/watchFingers'
import { middle, type Place, scaledBy } from '../../ui_kit/zoom/zoom'
import { PageLayout, type PagePlace } from './PageLayout'
import styles from './PagesView.module.css'
import { PageView } from './PageView'
import type { Pages } from './pages'

/**
 * The pages of a file, one below the other. Two fingers or a double tap enlarge them. Only pages near the visible ones
 * are drawn.
 */
export function PagesView({ pages, quarterTurns, page, onPage, drawFailed, label }: PagesViewProps) {
  const t = useTexts()
  const scroller = useRef<HTMLElement>(null)
  const [pane, setPane] = useState({ width: 0, height: 0 })
  const [scale, setScale] = useState(1)
  const [ratios, setRatios] = useState<readonly number[]>(() => Array(pages.count).fill(pages.ratio))
  const [near, setNear] = useState({ first: page, last: page })
  const isAcross = quarterTurns % 2 === 1
  // Needs `useMemo`: for each new layout, the effect below scrolls to the place that was read.
  const layout = useMemo(() => {
    const shown = isAcross ? ratios.map((ratio) => 1 / ratio) : ratios
    return new PageLayout({ ratios: shown, pane, scale })
  }, [ratios, isAcross, pane, scale])
  /**
   * The place that people read. It stays when the pages are turned or resized, and when the pane was hidden for a
   * while.
   */
  const read = useRef<PagePlace>({ index: page, x: 0, y: page / pages.count })
  /** During a zoom: the place on a page between the fingers, and the point of the pane where this place must stay. */
  const held = useRef<{ place: PagePlace; point: Place }>(null)

  const scrolled = useEffectEvent(() => {
    const element = scroller.current
    if (!element || pane.height === 0) return
    const { scrollLeft, scrollTop } = element
    read.current = layout.placeRead({ x: scrollLeft, y: scrollTop })
    if (read.current.index !== page) onPage(read.current.index)
    const first = layout.pageAt(scrollTop - 0.6 * pane.height)
    const last = layout.pageAt(scrollTop + 1.6 * pane.height)
    if (first !== near.first || last !== near.last) setNear({ first, last })
  })

  useLayoutEffect(() => {
    const { x, y } = held.current ? layout.pointOf(held.current.place) : layout.scrollTo(read.current)
    const point = held.current?.point ?? { x: 0, y: 0 }
    held.current = null
    scroller.current?.scrollTo(x - point.x, y - point.y)
    scrolled()
  }, [layout])

  const zoom = useEffectEvent((next: number, from: Place, to = from) => {
    const { scrollLeft = 0, scrollTop = 0 } = scroller.current ?? {}
    held.current = { place: layout.placeAt({ x: scrollLeft + from.x, y: scrollTop + from.y }), point: to }
    // Apply the new size at once, because the next move of the fingers begins with it.
    flushSync(() => setScale(next))
  })
  const fingersMoved = useEffectEvent<Parameters<typeof watchFingers>[1]>(({ before, after }) => {
    // A long page is narrow in the pane, so people can enlarge it further.
    const most = Math.max(5, (2 * pane.width * scale) / layout.boxOf(page).width)
    // One finger scrolls, and two zoom.
    if (after.length > 1) zoom(scaledBy(scale, { before, after }, most), middle(before), middle(after))
  })
  const tappedTwice = useEffectEvent((place: Place) => zoom(scale > 1 ? 1 : 3, place))

  useEffect(() => {
    const element = scroller.current
    if (!element) return
    const tapped = tapListener(
      () => {},
      (place) => tappedTwice(place),
    )
    const unwatch = watchFingers(element, (move) => fingersMoved(move))
    const size = new ResizeObserver(() =>
      setPane({ width: element.clientWidth, height: element.clientHeight }),
    )
    size.observe(element)
    element.addEventListener('click', tapped)
    return () => {
      unwatch()
      size.disconnect()
      element.removeEventListener('click', tapped)
    }
  }, [])

  const indexes = Array.from({ length: near.last - near.first + 1 }, (_, place) => near.first + place)
  return (
    <div className={styles.view}>
      <section
        ref={scroller}
        className={styles.scroller}
        data-pages
        aria-label={label}
        // biome-ignore lint/a11y/noNoninteractiveTabindex: it scrolls by keyboard too
        tabIndex={0}
        onScroll={() => scrolled()}
      >
        <div className={styles.pages} style={{ width: layout.width, height: layout.height }}>
          {pane.height > 0 &&
            indexes.map((index) => (
              <PageView
                key={index}
                pages={pages}
                index={index}
                box={layout.boxOf(index)}
                quarterTurns={quarterTurns}
                label={`${t('page')} ${index + 1}`}
                onRatio={(ratio) =>
                  setRatios((ratios) => (ratios[index] === ratio ? ratios : ratios.with(index, ratio)))
                }
                drawFailed={drawFailed}
              />
            ))}
        </div>
      </section>
      {page > 0 && (
        <ToTopButton
          label={t('to_first_page')}
          onClick={() => scroller.current?.scrollTo({ top: 0, behavior: 'smooth' })}
        />
      )}
    </div>
  )
}

interface PagesViewProps {
  pages: Pages
  quarterTurns: number
  /** The page that is shown, counted from 0. */
  page: number
  onPage(page: number): void
  /** Returns what is shown instead of a page that couldn't be drawn. */
  drawFailed(error: unknown): ReactNode
  /** The file's name. */
  label: string
}
