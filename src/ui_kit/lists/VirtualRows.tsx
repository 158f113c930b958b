import {
  type FocusEvent,
  Fragment,
  type KeyboardEvent,
  type ReactNode,
  type RefObject,
  useEffectEvent,
  useLayoutEffect,
  useRef,
  useState,
} from 'react'
import {
  type CacheSnapshot,
  type CustomItemComponentProps,
  Virtualizer,
  type VirtualizerHandle,
} from 'virtua'
import { focusRow, moveByArrowKey, stopsOf } from './rowFocus'
import styles from './VirtualRows.module.css'

/**
 * Rows of any height. Only those near the screen are drawn. When the list is shown again, it has its former scroll
 * position. The arrow keys move from row to row. Tab moves through one row and then out of the list, however long the
 * list is.
 */
export function VirtualRows<Row>({
  rows,
  keyOf,
  startAt = 0,
  startMargin,
  scrollRef,
  children,
}: VirtualRowsProps<Row>) {
  const list = useRef<HTMLDivElement>(null)
  const end = useRef<HTMLDivElement>(null)
  const virtualizer = useRef<VirtualizerHandle>(null)
  const [lastVisit] = useState(() => scrollPositions.get(rows))
  const [focused, setFocused] = useState(-1)

  const remember = useEffectEvent(({ scrollOffset, cache }: VirtualizerHandle) => {
    scrollPositions.set(rows, { scrollOffset, cache, startAt })
  })
  useLayoutEffect(() => {
    const handle = virtualizer.current
    if (!handle || startMargin !== undefined) return
    // Returns to the last scroll position, unless another row was selected meanwhile.
    if (lastVisit?.startAt === startAt) handle.scrollTo(lastVisit.scrollOffset)
    else handle.scrollToIndex(startAt)
    return () => remember(handle)
  }, [])

  // When rows above the visible ones are added or removed, the visible ones stay in place.
  const former = useRef(rows)
  useLayoutEffect(() => {
    const handle = virtualizer.current
    const before = former.current
    former.current = rows
    if (!handle || before === rows || handle.scrollOffset <= 0) return
    const formerTop = handle.findItemIndex(handle.scrollOffset)
    const key = before[formerTop] && keyOf(before[formerTop], formerTop)
    const top = rows.findIndex((row, index) => keyOf(row, index) === key)
    if (top < 0) return
    const moved = handle.getItemOffset(top) - handle.getItemOffset(formerTop)
    if (moved !== 0) handle.scrollTo(handle.scrollOffset + moved)
  }, [rows])

  // When the row with the focus is removed, the next one gets the focus.
  useLayoutEffect(() => {
    if (focused < 0 || document.activeElement !== document.body) return
    const position = Math.min(focused + 1, rows.length)
    focusRow(list.current?.querySelector(`[aria-posinset="${position}"]`))
  }, [rows])

  /**
   * Lets the Tab key leave the list from the first or last control of a row. The focus moves before or behind the list,
   * and the browser goes on from there.
   */
  const leaveFrom = (row: Element, stop: HTMLElement, isBackwards: boolean) => {
    const stops = stopsOf(row)
    if (isBackwards && stop === stops.at(0)) list.current?.focus({ preventScroll: true })
    if (!isBackwards && stop === stops.at(-1)) end.current?.focus({ preventScroll: true })
  }

  const press = (event: KeyboardEvent) => {
    const target = event.target as HTMLElement
    const row = rowOf(target)
    if (!row) return
    if (event.key === 'Tab') leaveFrom(row, target, event.shiftKey)
    else moveByArrowKey(event, row)
  }

  const follow = ({ target }: FocusEvent) => setFocused(Number(rowOf(target)?.ariaPosInSet ?? 0) - 1)

  return (
    <>
      {/* biome-ignore lint/a11y/noStaticElementInteractions: the keys are pressed in its rows */}
      <div
        ref={list}
        className={styles.rows}
        tabIndex={-1}
        onKeyDown={press}
        onFocus={follow}
        onBlur={() => setFocused(-1)}
      >
        <Virtualizer
          ref={virtualizer}
          as="ul"
          item={Item}
          data={rows}
          cache={lastVisit?.cache}
          // With an `itemSize`, the library draws some rows beyond the screen at once. Otherwise it does so only after
          // it has measured the visible ones.
          itemSize={lastVisit || startMargin !== undefined ? 40 : undefined}
          startMargin={startMargin}
          scrollRef={scrollRef}
          // The arrow keys need the neighbours of the focused row.
          keepMounted={[focused - 1, focused, focused + 1].filter((index) => index in rows)}
        >
          {(row, index) => <Fragment key={keyOf(row, index)}>{children(row, index)}</Fragment>}
        </Virtualizer>
      </div>
      <div ref={end} tabIndex={-1} />
    </>
  )
}

interface VirtualRowsProps<Row> {
  rows: readonly Row[]
  keyOf(row: Row, index: number): string | number
  /** The index of the row that is at the top at first. */
  startAt?: number
  /**
   * The height of other content above the rows in the same scrolling element, in pixels. If set, the list doesn't
   * scroll to a row when it opens.
   */
  startMargin?: number
  scrollRef: RefObject<HTMLElement | null>
  children(row: Row, index: number): ReactNode
}

/** The keys are arrays of rows, because a list still has the same array when people return to it. */
const scrollPositions = new WeakMap<
  readonly unknown[],
  { scrollOffset: number; cache: CacheSnapshot; startAt: number }
>()

/** A set size of -1 means "unknown": the number of rows is known only after the last page. */
const Item = ({ index, ...item }: CustomItemComponentProps) => (
  <li {...item} aria-posinset={index + 1} aria-setsize={-1} />
)

const rowOf = (element: Element) => element.closest('[aria-posinset]')
