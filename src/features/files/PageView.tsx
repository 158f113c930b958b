import { type CSSProperties, type ReactNode, useEffect, useEffectEvent, useRef, useState } from 'react'
import { isCancelled } from '../../platform/isCancelled'
import { Logger } from '../../platform/Logger'
import { LogoLoadingIndicator } from '../../ui_kit/busy/LogoLoadingIndicator'
import { ReadOut } from '../../ui_kit/texts/ReadOut'
import type { PageBox } from './PageLayout'
import styles from './PagesView.module.css'
import type { Pages } from './pages'

/** Draws a page, and draws it again after each change of its size. */
export function PageView({ pages, index, box, quarterTurns, label, onRatio, drawFailed }: PageViewProps) {
  const sheet = useRef<HTMLDivElement>(null)
  const [{ isDrawn, error }, setState] = useState<PageState>({ isDrawn: false, error: null })
  const [text, setText] = useState('')
  const width = Math.round(quarterTurns % 2 === 1 ? box.height : box.width)
  const ratioFound = useEffectEvent(onRatio)

  useEffect(() => {
    const element = sheet.current
    if (!element) return
    const drawing = new AbortController()
    const { signal } = drawing
    const draw = async () => {
      try {
        const drawn = await pages.draw(index, width * devicePixelRatio, signal)
        if (signal.aborted) return
        show(element, drawn.element)
        setState({ isDrawn: true, error: null })
        ratioFound(drawn.ratio)
        setText((await drawn.text) ?? '')
      } catch (error) {
        if (signal.aborted || isCancelled(error)) return
        Logger.error('PageView', 'onError -> error:', error)
        show(element)
        setState({ isDrawn: false, error })
      }
    }
    // Two fingers or a resized pane change the width many times. The old picture stays until that is over.
    const rest = setTimeout(draw, element.firstElementChild ? 200 : 0)
    return () => {
      clearTimeout(rest)
      drawing.abort()
    }
  }, [pages, index, width])

  useEffect(() => {
    const element = sheet.current
    return () => {
      if (element) show(element)
    }
  }, [])

  const shape = { ...box, '--turns': quarterTurns } as CSSProperties
  return (
    <div className={styles.page} style={shape} data-across={quarterTurns % 2 === 1 || undefined}>
      <div ref={sheet} className={styles.sheet} role="img" aria-label={label} />
      <ReadOut>{text}</ReadOut>
      {!isDrawn && (
        <div className={styles.instead} data-failed={error !== null || undefined}>
          {error === null ? <LogoLoadingIndicator /> : drawFailed(error)}
        </div>
      )}
    </div>
  )
}

interface PageState {
  readonly isDrawn: boolean
  readonly error: unknown
}

interface PageViewProps {
  pages: Pages
  index: number
  box: PageBox
  /** By how many quarters the page is turned clockwise. */
  quarterTurns: number
  label: string
  /** Called with the page's width divided by its height. */
  onRatio(ratio: number): void
  drawFailed(error: unknown): ReactNode
}

/** Replaces the drawn page, and empties its canvas, because some phones limit the pixels of all canvases together. */
function show(sheet: HTMLElement, content?: HTMLElement) {
  const former = sheet.firstElementChild
  if (former === content) return
  sheet.replaceChildren(...(content ? [content] : []))
  if (former instanceof HTMLCanvasElement) former.width = 0
}
