import { createContext, type ReactNode, useContext, useEffect, useLayoutEffect, useRef } from 'react'
import { closeKeyboard } from '../../platform/closeKeyboard'
import type { MiniAppElementHolder } from '../host/MiniAppElementStore'
import type { ScrollCommands } from '../protocol/ScriptControllers'
import { type Insets, paddingOf } from '../values/lengths'
import type { ScrollPhysics } from '../values/scrolling'
import { Box, type Rooms, useRooms } from './Box'
import { Scroller } from './NearRows'
import styles from './ScrollBox.module.css'

/** The elements that a refresher puts before and after the content of the first scroll view inside it. */
export const ScrollEnds = createContext<{ readonly start: ReactNode; readonly end: ReactNode } | null>(null)

/** The part that all scrolling elements share. If nothing limits the view, it is as long as its content. */
export function ScrollBox({
  element,
  isHorizontal,
  isReverse = false,
  isList,
  isShort,
  physics,
  ...view
}: ScrollBoxProps) {
  const scroller = useRef<HTMLDivElement>(null)
  const rooms = useRooms()
  const way = isHorizontal ? 'x' : 'y'
  const isFixed = physics === 'NeverScrollableScrollPhysics'
  const around = useContext(Scroller)
  const ends = useContext(ScrollEnds)
  // If the view is as long as its content, the view around it scrolls instead.
  const scrolling = rooms.y === 'open' ? around : scroller
  useEffect(() => {
    const { hashCode, store } = element
    if (hashCode === null || !scroller.current) return
    const { scrolls } = store.host.controllers
    const commands = commandsFor(scroller.current, isHorizontal ? 'left' : 'top', isReverse)
    scrolls.set(hashCode, commands)
    return () => {
      if (scrolls.get(hashCode) === commands) scrolls.delete(hashCode)
    }
  }, [element, isHorizontal, isReverse])
  // If there is nothing to scroll, the finger moves the view around this one.
  useEffect(() => {
    const view = scroller.current
    if (!view || isFixed) return
    const sizes = new ResizeObserver(() => {
      const { scrollWidth, scrollHeight, clientWidth, clientHeight } = view
      const isLonger = isHorizontal ? scrollWidth > clientWidth : scrollHeight > clientHeight
      view.toggleAttribute('data-overflows', isLonger)
    })
    for (const part of [view, ...view.children]) sizes.observe(part)
    return () => sizes.disconnect()
  })
  // A horizontal view keeps its position while it is scrolled out of sight. Long vertical lists do that themselves.
  useLayoutEffect(() => {
    const view = scroller.current
    if (!view || !isHorizontal) return
    const left = element.keep('scrolled', () => ({ offset: 0 }))
    view.scrollLeft = left.offset
    return () => {
      left.offset = view.scrollLeft
    }
  }, [element, isHorizontal])
  const sizeAlong = (axis: 'x' | 'y') => {
    const isAsLongAsRows = isShort && axis === way
    return isList && !isAsLongAsRows ? Number.POSITIVE_INFINITY : undefined
  }
  const paddingAbove = view.padding && (isReverse ? -view.padding[2] : view.padding[0])
  const roomsInside: Rooms = isList ? { x: 'tight', y: 'tight' } : { ...rooms, isWrapped: true }
  return (
    <Box
      ref={scroller}
      width={sizeAlong('x')}
      height={sizeAlong('y')}
      className={`${styles.scroller} ${isHorizontal ? styles.across : ''} ${isReverse ? styles.reverse : ''}`}
      style={{
        padding: paddingOf(view.padding),
        '--padding-above': ends?.start && paddingAbove !== undefined ? `${paddingAbove}px` : undefined,
        overflow: isFixed ? 'hidden' : undefined,
      }}
      data-scrolls={isFixed || rooms[way] === 'open' ? undefined : way}
      data-reverse={isReverse || undefined}
      inside={{ ...roomsInside, [way]: 'open' }}
      onScroll={view.onScroll && (({ currentTarget }) => view.onScroll?.(currentTarget))}
      onTouchMove={view.closesKeyboard ? closeKeyboard : undefined}
      // Keys can scroll the view even if nothing inside takes the focus.
      tabIndex={0}
    >
      {ends?.start}
      <Scroller value={isHorizontal || isReverse ? null : scrolling}>
        <ScrollEnds value={null}>{view.children}</ScrollEnds>
      </Scroller>
      {ends?.end}
    </Box>
  )
}

interface ScrollBoxProps {
  element: MiniAppElementHolder
  isHorizontal?: boolean
  /** At first the view is scrolled to its end, as in a chat. */
  isReverse?: boolean
  padding?: Insets
  physics?: ScrollPhysics
  /** The view takes all the room, and its rows are as wide as the view. Otherwise it is as wide as its content. */
  isList?: boolean
  /** A list that is only as long as its rows. */
  isShort?: boolean
  closesKeyboard?: boolean
  onScroll?(scroller: HTMLElement): void
  children: ReactNode
}

/** Returns functions that scroll the view for the script. In a view that begins at its end, offsets count backwards. */
function commandsFor(scroller: HTMLElement, side: 'left' | 'top', isReverse: boolean): ScrollCommands {
  const jumpTo = (offset: number) => scroller.scrollTo({ [side]: isReverse ? -offset : offset })
  let newest = 0
  return {
    jumpTo,
    animateTo(offset, duration, easing) {
      const start = Math.abs(side === 'left' ? scroller.scrollLeft : scroller.scrollTop)
      const startedAt = performance.now()
      const run = ++newest
      const step = (now: number) => {
        const part = Math.min(1, Math.max(0, now - startedAt) / duration || 0)
        if (run !== newest) return
        jumpTo(start + (offset - start) * (duration > 0 ? easing(part) : 1))
        if (part < 1 && duration > 0) requestAnimationFrame(step)
      }
      step(startedAt)
    },
  }
}
