import {
  type ComponentProps,
  type CSSProperties,
  createContext,
  useContext,
  useSyncExternalStore,
} from 'react'
import type { MiniAppElementHolder } from '../host/MiniAppElementStore'
import type { Point } from '../values/alignments'
import styles from './Box.module.css'
import clear from './clear.module.css'
import type { Fills } from './kinds'
import { isNamed, shiftTo } from './placeAt'
import { fillsOf } from './readElement'

/**
 * The outer box of an element. Scripts think of sizes as limits that go down from the page: each element chooses its
 * size within those of its surroundings. CSS chooses from both sides, so each box knows what room it has:
 *
 *   <Box element={element} width={width}>{child}</Box>
 *
 * - `tight`: the surroundings have set the size, and a size of its own means nothing.
 * - `loose`: it may be as large as the surroundings, and is as large as its content.
 * - `open`: there is no limit, as along a scroll view.
 *
 * A box and its content have one size: the box grows with its content, and what makes the box larger makes the content
 * larger, too. Elements that place what is in them, instead, say so with other rooms `inside`.
 */
export type Room = 'tight' | 'loose' | 'open'

export interface Rooms {
  readonly x: Room
  readonly y: Room
  /** Its size is also that of the box around it. */
  readonly isWrapped?: boolean
  /** Where it stands when it is smaller than its place. */
  readonly point?: Point
  /** Of the row or column around it. */
  readonly flow?: Flow
}

interface Flow {
  readonly axis: 'x' | 'y'
  /** Into how many its free room goes. */
  readonly shares: number
}

/** For what shows elements in a place of its own. */
export const RoomContext = createContext<Rooms>({ x: 'tight', y: 'tight' })

export const useRooms = () => useContext(RoomContext)

export function Box({
  as = 'div',
  element,
  width,
  height,
  room,
  inside,
  isClear = false,
  className = '',
  style,
  children,
  ...div
}: BoxProps) {
  // They take the same.
  const Frame = as as 'div'
  const around = useRooms()
  const { x, y, isWrapped = false, point } = { ...around, ...room }
  const fills = useFills(element, !isWrapped && (x === 'loose' || y === 'loose'))
  const own = { width: sizeIn(x, width, fills.x), height: sizeIn(y, height, fills.y) }
  const hasOwn = own.width !== undefined || own.height !== undefined
  const limits = isWrapped
    ? hasOwn && styles.wrapped
    : `${x === 'loose' ? styles.narrow : ''} ${y === 'loose' ? styles.low : ''}`
  return (
    <Frame
      {...div}
      className={`${styles.box} ${limits || ''} ${isClear ? clear.clear : ''} ${className}`}
      style={given({ ...own, ...(point && !isNamed(point) && shiftTo(point)), ...style })}
    >
      <RoomContext value={inside ?? { x: roomInside(x, width), y: roomInside(y, height), isWrapped: true }}>
        {children}
      </RoomContext>
    </Frame>
  )
}

/** Whether an element takes all the room that it may, also after a change below it. */
export function useFills(element: MiniAppElementHolder | undefined, isAsked = true): Fills {
  const fills = useSyncExternalStore((isAsked && element?.subscribe) || hearNothing, () => {
    const { x, y } = isAsked && element ? fillsOf(element) : { x: false, y: false }
    return `${x ? 'x' : ''}${y ? 'y' : ''}`
  })
  return { x: fills.includes('x'), y: fills.includes('y') }
}

const hearNothing = () => () => {}

/** Only what there is: React writes each undefined entry into the page, and there are many. */
export function given(style: BoxStyle): BoxStyle {
  return Object.fromEntries(Object.entries(style).filter(([, value]) => value !== undefined))
}

export type BoxStyle = CSSProperties & {
  readonly [name: `--${string}`]: string | number | undefined
}

interface BoxProps extends ComponentProps<'div'> {
  /** A plain one unless told. */
  as?: 'div' | 'button'
  element: MiniAppElementHolder
  /** Its own size, in pixels. An infinite one takes all the room. */
  width?: number
  height?: number
  /** Its room, where what is around it gives another one than usual. */
  room?: Partial<Rooms>
  /** What it leaves to the elements inside, when it places them. */
  inside?: Rooms
  /** It only places or sizes: what lies below takes the taps beside its content. */
  isClear?: boolean
  style?: BoxStyle
}

function sizeIn(room: Room, size: number | undefined, isFilling: boolean) {
  if (room === 'tight') return undefined
  if (size !== undefined && Number.isFinite(size)) return Math.max(0, size)
  return isFilling && room === 'loose' ? '100%' : undefined
}

const roomInside = (room: Room, size?: number): Room =>
  size !== undefined && (Number.isFinite(size) || room !== 'open') ? 'tight' : room
