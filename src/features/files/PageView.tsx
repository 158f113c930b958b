import { type CSSProperties, useEffect, useRef, useState } from 'react'
import { isCancelled } from '../../platform/isCancelled'
import { Logger } from '../../platform/Logger'
import styles from './PagesView.module.css'
import type { Pages } from './pages'

/** One page, drawn while it is near the visible ones, and anew when it gets another size. */
export function PageView({ pages, index, quarterTurns, label }: PageViewProps) {
  const sheet = useRef<HTMLDivElement>(null)
  const [ratio, setRatio] = useState(pages.ratio)
  useEffect(() => {
    if (!sheet.current) return
    const element = sheet.current
    let drawing = new AbortController()
    let rest: number | undefined
    const draw = async () => {
      drawing.abort()
      drawing = new AbortController()
      const { signal } = drawing
      try {
        const width = element.offsetWidth * devicePixelRatio
        const drawn = await pages.draw(index, width, signal)
        if (signal.aborted) return
        setRatio(drawn.ratio)
        show(element, drawn.element)
      } catch (error) {
        if (!signal.aborted && !isCancelled(error)) Logger.error('PageView', 'onError -> error:', error)
      }
    }
    // Fingers, another width of the pane, a turn and its own shape change it: what is there stays until that is over.
    const size = new ResizeObserver(() => {
      clearTimeout(rest)
      rest = window.setTimeout(draw, element.firstElementChild ? 200 : 0)
    })
    const leave = () => {
      size.disconnect()
      clearTimeout(rest)
      drawing.abort()
    }
    const watch = new IntersectionObserver(
      (changes) => {
        if (changes.at(-1)?.isIntersecting) return size.observe(element)
        leave()
        show(element)
      },
      { root: element.closest('[data-pages]'), rootMargin: '60%' },
    )
    watch.observe(element)
    return () => {
      watch.disconnect()
      leave()
    }
  }, [pages, index])

  const isAcross = quarterTurns % 2 === 1
  const shape = { '--ratio': isAcross ? 1 / ratio : ratio, '--turns': quarterTurns } as CSSProperties
  return (
    <div className={styles.page} style={shape} data-across={isAcross || undefined}>
      <div ref={sheet} role="img" aria-label={label} />
    </div>
  )
}

interface PageViewProps {
  pages: Pages
  index: number
  /** Clockwise. */
  quarterTurns: number
  label: string
}

/** Some phones count the pixels of a canvas until it is emptied. */
function show(sheet: HTMLElement, content?: HTMLElement) {
  const former = sheet.firstElementChild
  if (former === content) return
  sheet.replaceChildren(...(content ? [content] : []))
  if (former instanceof HTMLCanvasElement) former.width = 0
}
