import { useEffect, useEffectEvent, useRef } from 'react'
import { ToTopButton } from '../../ui_kit/buttons/ToTopButton'
import { useTexts } from '../../ui_kit/texts/LanguageController'
import { tapListener } from '../../ui_kit/zoom/taps'
import { watchFingers } from '../../ui_kit/zoom/watchFingers'
import { middle, type Place, scaledBy } from '../../ui_kit/zoom/zoom'
import styles from './PagesView.module.css'
import { PageView } from './PageView'
import { bringTo, type PagePlace, placeAt, placeRead, readOn } from './pagePlaces'
import type { Pages } from './pages'

/** The pages of a file, one below the other. Two fingers or two taps enlarge them. */
export function PagesView({ pages, quarterTurns, page, onPage, label }: PagesViewProps) {
  const t = useTexts()
  const scroller = useRef<HTMLElement>(null)
  const content = useRef<HTMLDivElement>(null)
  const scale = useRef(1)
  /** It stays when the pages turn or get another width, and when the pane was hidden for a while. */
  const read = useRef<PagePlace>({ index: page, x: 0, y: page / pages.count })
  const height = useRef(0)

  const remember = useEffectEvent(() => {
    // After another layout the browser scrolls by itself, before `keepPlace` puts it right.
    if (scroller.current?.scrollHeight !== height.current) return
    read.current = placeRead(scroller.current)
    if (read.current.index !== page) onPage(read.current.index)
  })

  const zoom = useEffectEvent((next: number, from: Place, to = from) => {
    if (!scroller.current || !content.current) return
    const place = placeAt(scroller.current, from)
    scale.current = next
    content.current.style.setProperty('--scale', `${next}`)
    bringTo(scroller.current, place, to)
    height.current = scroller.current.scrollHeight
    remember()
  })

  useEffect(() => {
    const element = scroller.current
    if (!element || !content.current) return
    const tapped = tapListener(
      () => {},
      (place) => zoom(scale.current > 1 ? 1 : 3, place),
    )
    const unwatch = watchFingers(element, ({ before, after }) => {
      // One finger scrolls.
      if (after.length < 2) return
      zoom(scaledBy(scale.current, { before, after }), middle(before), middle(after))
    })
    const keepPlace = new ResizeObserver(() => {
      height.current = element.scrollHeight
      readOn(element, read.current)
    })
    keepPlace.observe(content.current)
    element.addEventListener('click', tapped)
    return () => {
      unwatch()
      keepPlace.disconnect()
      element.removeEventListener('click', tapped)
    }
  }, [])

  return (
    <div className={styles.view}>
      <section
        ref={scroller}
        className={styles.scroller}
        data-pages
        aria-label={label}
        // biome-ignore lint/a11y/noNoninteractiveTabindex: it scrolls by keyboard too
        tabIndex={0}
        onScroll={() => remember()}
      >
        <div ref={content} className={styles.pages}>
          {Array.from({ length: pages.count }, (_, index) => (
            <PageView
              // biome-ignore lint/suspicious/noArrayIndexKey: pages have nothing but their number
              key={index}
              pages={pages}
              index={index}
              quarterTurns={quarterTurns}
              label={`${t('page')} ${index + 1}`}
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
  /** The one that shows, counted from 0. */
  page: number
  onPage(page: number): void
  /** The file's name. */
  label: string
}
