import {
  type CSSProperties,
  createContext,
  type ReactNode,
  type RefObject,
  useContext,
  useEffect,
  useRef,
  useState,
} from 'react'
import { VirtualRows } from '../../ui_kit/lists/VirtualRows'
import styles from './NearRows.module.css'

/** The scroll view around an element. Null if it scrolls sideways or begins at its end. */
export const Scroller = createContext<RefObject<HTMLElement | null> | null>(null)

/**
 * Rows inside a scroll view. Only those near the screen are drawn, unless the view scrolls sideways or begins at its
 * end.
 */
export function NearRows<Row extends NearRow>({ rows, isAlone, rowStyle, children }: NearRowsProps<Row>) {
  const scroller = useContext(Scroller)
  const place = useRef<HTMLDivElement>(null)
  const roomAbove = useRoomAbove(place, isAlone ? null : scroller)
  const draw = (row: Row) => (
    <div key={row.key} className={styles.row} style={rowStyle}>
      {children(row)}
    </div>
  )
  if (!scroller) return rows.map(draw)
  return (
    <div ref={place}>
      <VirtualRows
        rows={rows}
        keyOf={({ key }) => key}
        startMargin={isAlone ? undefined : roomAbove}
        scrollRef={scroller}
      >
        {draw}
      </VirtualRows>
    </div>
  )
}

interface NearRow {
  readonly key: string
}

interface NearRowsProps<Row> {
  rows: readonly Row[]
  /** Whether nothing else scrolls with the rows. Then their scroll position is kept while they aren't shown. */
  isAlone?: boolean
  rowStyle?: CSSProperties
  children(row: Row): ReactNode
}

/** Returns how far the element is from the top of the scrolling content, in pixels. */
function useRoomAbove(place: RefObject<HTMLElement | null>, scroller: RefObject<HTMLElement | null> | null) {
  const [above, setAbove] = useState(0)
  useEffect(() => {
    const view = scroller?.current
    if (!view) return
    const sizes = new ResizeObserver(() => {
      const distance = (place.current?.getBoundingClientRect().top ?? 0) - view.getBoundingClientRect().top
      setAbove(Math.round(distance + view.scrollTop))
    })
    for (const part of view.children) sizes.observe(part)
    return () => sizes.disconnect()
  }, [place, scroller])
  return above
}
