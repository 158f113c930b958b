import { type ComponentProps, type CSSProperties, createContext, type ReactNode, useContext } from 'react'
import type { Point } from '../values/alignments'
import styles from './Box.module.css'
import tapStyles from './passesTaps.module.css'
import { placeAt } from './placeAt'

/**
 * The outer box of an element. Scripts expect each element to choose its size within the limits of the one around it.
 * In CSS, a box is as large as its content, unless a box around it is smaller.
 *
 *   <Box width={80}>{child}</Box>                       80 wide, with a child of the same size
 *   <Box width={Infinity}>{child}</Box>                 as wide as it may be
 *   <Box at={{ x: 0, y: 0 }}>{child}</Box>              the child may be smaller, and stands in the middle
 *
 * `Room` tells which sizes a box may choose:
 *
 * - `tight`: none. The box around it has set its size.
 * - `loose`: any size up to that of the box around it, which also cuts an infinite size.
 * - `open`: any size, as in the direction in which a view scrolls. Here an infinite size has no effect.
 */
export type Room = 'tight' | 'loose' | 'open'

export interface Rooms {
  readonly x: Room
  readonly y: Room
  /** The box always has the size of the box around it. Its own size only counts when the box around it is measured. */
  readonly isWrapped?: boolean
  /** A least height may make the box higher than its content. */
  readonly isStretched?: boolean
}

/** The room of an element. `Box` sets it for its content. If you place elements without a `Box`, set it yourself. */
export const RoomContext = createContext<Rooms>({ x: 'tight', y: 'tight' })

export const useRooms = () => useContext(RoomContext)

export function Box({
  as = 'div',
  limits,
  width = endlessIn(limits?.minWidth),
  height = endlessIn(limits?.minHeight),
  at,
  room,
  inside,
  passesTaps = false,
  className = '',
  style,
  children,
  ...div
}: BoxProps) {
  // The type is that of a `div`, because all possible values of `as` take the same attributes.
  const Frame = as as 'div'
  const around = useRooms()
  const { x, y, isWrapped = false } = { ...around, ...room }
  const isStretched = around.isStretched || limits?.minHeight !== undefined
  const ownSize = { width: sizeIn(x, width, isWrapped), height: sizeIn(y, height, isWrapped) }
  const limitStyles = isWrapped
    ? styles.wrapped
    : `${x === 'loose' ? styles.narrow : ''} ${y === 'loose' ? styles.low : ''}`
  // If the content decides the height, WebKit ignores percentages. So only the top, the middle and the bottom are
  // possible.
  const place = at && placeAt(y === 'open' ? { x: at.x, y: Math.round(at.y) } : at)
  const limited = {
    x: roomInside(x, width, limits?.maxWidth),
    y: roomInside(y, height, limits?.maxHeight),
  }
  const roomsInside = inside ?? (at ? loosened(limited) : { ...limited, isWrapped: true, isStretched })
  const isAsHighAsContent = y === 'open' && roomsInside.y === 'open' && !isStretched
  // Most boxes of a long page are like this. Without a grid, CSS lays them out in half the time.
  const isPlain = isAsHighAsContent && !at && !className
  return (
    <Frame
      {...div}
      className={`${styles.box} ${isPlain ? styles.plain : ''} ${limitStyles} ${passesTaps ? tapStyles.passesTaps : ''} ${place?.className ?? ''} ${className}`}
      style={given({
        ...ownSize,
        ...place?.style,
        '--high': heightInside(around.y, ownSize.height, roomsInside.y),
        ...style,
      })}
    >
      {as === 'img' ? undefined : (
        <RoomContext value={roomsInside}>
          {limits ? <Limited {...limits}>{children}</Limited> : children}
        </RoomContext>
      )}
    </Frame>
  )
}

/**
 * Sets limits on the content of a box. The box itself is already limited by the room around it, and CSS allows only one
 * limit for an element.
 */
const Limited = ({ minWidth, maxWidth, minHeight, maxHeight, children }: LimitedProps) => (
  <div
    className={styles.limited}
    style={given({
      '--least-width': pixels(minWidth),
      '--least-height': pixels(minHeight),
      maxWidth: pixels(maxWidth),
      maxHeight: pixels(maxHeight),
    })}
  >
    {children}
  </div>
)

const pixels = (size?: number) => (Number.isFinite(size) ? `${size}px` : undefined)

interface LimitedProps extends Limits {
  children: ReactNode
}

/** In pixels. An infinite least size takes all the room. */
export interface Limits {
  readonly minWidth?: number | undefined
  readonly maxWidth?: number | undefined
  readonly minHeight?: number | undefined
  readonly maxHeight?: number | undefined
}

/** Returns the value of `--high`, the height of the box. Pictures inside need it to keep their proportions. */
function heightInside(around: Room, own: number | string | undefined, inside: Room) {
  if (typeof own === 'number' && own < endless) return `${own}px`
  return inside === 'open' && around !== 'open' ? 'initial' : undefined
}

/** Returns the room of content that may be smaller than its surroundings. */
export function loosened({ x, y }: Rooms): Rooms {
  const loose = (room: Room) => (room === 'open' ? 'open' : 'loose')
  return { x: loose(x), y: loose(y) }
}

/** Removes undefined entries. React writes each of them into the page, and there are many. */
export function given(style: BoxStyle): BoxStyle {
  return Object.fromEntries(Object.entries(style).filter(([, value]) => value !== undefined))
}

export type BoxStyle = CSSProperties & {
  readonly [name: `--${string}`]: string | number | undefined
}

interface BoxProps extends Omit<ComponentProps<'div'> & ComponentProps<'img'>, 'width' | 'height' | 'ref'> {
  ref?: ComponentProps<'div'>['ref']
  as?: 'div' | 'button' | 'img'
  /** The box's own size, in pixels. An infinite size takes all the room. */
  width?: number | undefined
  height?: number | undefined
  /** Limits for a size that the content chooses. */
  limits?: Limits
  /** If this is set, the content may be smaller than the box, and is placed at this point. */
  at?: Point
  /** The box's room, if it differs from that of the elements around. */
  room?: Partial<Rooms>
  /** The room of the elements inside, if the box places them in a way of its own. */
  inside?: Rooms | undefined
  /** The box only places or sizes its content. Taps beside the content go to the elements below. */
  passesTaps?: boolean
  style?: BoxStyle
}

/** Returns the size that CSS needs for a box in this room. Undefined if CSS finds the size by itself. */
function sizeIn(room: Room, size: number | undefined, isWrapped: boolean) {
  if (room === 'tight') return isWrapped ? undefined : '100%'
  if (size === undefined) return undefined
  if (Number.isFinite(size)) return Math.max(0, size)
  return room === 'loose' ? endless : undefined
}

/** Used for an infinite size. It is larger than any screen, and the first limit around the box cuts it. */
const endless = 100_000

const endlessIn = (least?: number) => (least === Number.POSITIVE_INFINITY ? least : undefined)

/** Returns the room of the content along one axis, for a box with this size or this largest size. */
function roomInside(room: Room, size?: number, most?: number): Room {
  if (room !== 'open') return size === undefined ? room : 'tight'
  if (Number.isFinite(size)) return 'tight'
  return Number.isFinite(most) ? 'loose' : 'open'
}
