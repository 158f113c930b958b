import { type ComponentProps, type CSSProperties, createContext, type ReactNode, useContext } from 'react'
import type { Point } from '../values/alignments'
import styles from './Box.module.css'
import tapStyles from './passesTaps.module.css'
import { placeAt } from './placeAt'

/**
 * The outer box of an element. Scripts think of sizes as limits that go down from the page, and each element chooses its
 * size within them. CSS asks from below, too: a box is as large as its content, until a limit around it cuts that.
 *
 *   <Box width={80}>{child}</Box>                       80 wide, with a child of the same size
 *   <Box width={Infinity}>{child}</Box>                 as wide as it may be
 *   <Box at={{ x: 0, y: 0 }}>{child}</Box>              the child may be smaller, and stands in the middle
 *
 * What a box may choose says the room that it has:
 *
 * - `tight`: nothing. What is around it has set its size.
 * - `loose`: any size up to that of its surroundings, which CSS must know: it cuts an infinite one there.
 * - `open`: any size, as along a scroll view. An infinite one has no meaning.
 */
export type Room = 'tight' | 'loose' | 'open'

export interface Rooms {
  readonly x: Room
  readonly y: Room
  /** It has one size with the box around it. Its own one says how large that box would be. */
  readonly isWrapped?: boolean
  /** A least height may make it higher than its content. */
  readonly isStretched?: boolean
}

/** For what shows elements in a place of its own. */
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
  // They take the same.
  const Frame = as as 'div'
  const around = useRooms()
  const { x, y, isWrapped = false } = { ...around, ...room }
  const isStretched = around.isStretched || limits?.minHeight !== undefined
  const own = { width: sizeIn(x, width, isWrapped), height: sizeIn(y, height, isWrapped) }
  const limited = isWrapped
    ? styles.wrapped
    : `${x === 'loose' ? styles.narrow : ''} ${y === 'loose' ? styles.low : ''}`
  // In a height that the content makes, WebKit knows no percentages.
  const place = at && placeAt(y === 'open' ? { x: at.x, y: Math.round(at.y) } : at)
  const content = {
    x: roomInside(x, width, limits?.maxWidth),
    y: roomInside(y, height, limits?.maxHeight),
  }
  const rooms = inside ?? (at ? loosened(content) : { ...content, isWrapped: true, isStretched })
  // Most boxes of a long page are as high as their content: CSS lays them out in half the time without a cell.
  const isPlain = y === 'open' && rooms.y === 'open' && !isStretched && !at && !className
  return (
    <Frame
      {...div}
      className={`${styles.box} ${isPlain ? styles.plain : ''} ${limited} ${passesTaps ? tapStyles.passesTaps : ''} ${place?.className ?? ''} ${className}`}
      style={given({
        ...own,
        ...place?.style,
        '--high': heightInside(around.y, own.height, rooms.y),
        ...style,
      })}
    >
      {as === 'img' ? undefined : (
        <RoomContext value={rooms}>
          {limits ? <Limited {...limits}>{children}</Limited> : children}
        </RoomContext>
      )}
    </Frame>
  )
}

/** A cell in the box: each element of CSS has one largest size, and that of the box is the room around it. */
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

/** Pictures must know it to say how wide they are. */
function heightInside(around: Room, own: number | string | undefined, inside: Room) {
  if (typeof own === 'number' && own < endless) return `${own}px`
  return inside === 'open' && around !== 'open' ? 'initial' : undefined
}

/** For content that may be smaller than its surroundings. */
export function loosened({ x, y }: Rooms): Rooms {
  const loose = (room: Room) => (room === 'open' ? 'open' : 'loose')
  return { x: loose(x), y: loose(y) }
}

/** Only what there is: React writes each undefined entry into the page, and there are many. */
export function given(style: BoxStyle): BoxStyle {
  return Object.fromEntries(Object.entries(style).filter(([, value]) => value !== undefined))
}

export type BoxStyle = CSSProperties & {
  readonly [name: `--${string}`]: string | number | undefined
}

interface BoxProps extends Omit<ComponentProps<'div'> & ComponentProps<'img'>, 'width' | 'height' | 'ref'> {
  ref?: ComponentProps<'div'>['ref']
  /** A plain one unless told. */
  as?: 'div' | 'button' | 'img'
  /** Its own size, in pixels. An infinite one takes all the room. */
  width?: number | undefined
  height?: number | undefined
  /** For a size that its content chooses. */
  limits?: Limits
  /** Its content may be smaller, and stands at this point of it. */
  at?: Point
  /** Its room, where what is around it gives another one than usual. */
  room?: Partial<Rooms>
  /** What it leaves to the elements inside, when it places them in a way of its own. */
  inside?: Rooms | undefined
  /** It only places or sizes: what lies below takes the taps beside its content. */
  passesTaps?: boolean
  style?: BoxStyle
}

function sizeIn(room: Room, size: number | undefined, isWrapped: boolean) {
  if (room === 'tight') return isWrapped ? undefined : '100%'
  if (size === undefined) return undefined
  if (Number.isFinite(size)) return Math.max(0, size)
  return room === 'loose' ? endless : undefined
}

/** Larger than any screen. What is around it is asked for as much, up to the first limit. */
const endless = 100_000

const endlessIn = (least?: number) => (least === Number.POSITIVE_INFINITY ? least : undefined)

function roomInside(room: Room, size?: number, most?: number): Room {
  if (size !== undefined && (Number.isFinite(size) || room !== 'open')) return 'tight'
  return room === 'open' && Number.isFinite(most) ? 'loose' : room
}
