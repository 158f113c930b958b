import {
  type ComponentProps,
  type CSSProperties,
  createContext,
  useContext,
  useSyncExternalStore,
} from 'react'
import type { MiniAppElementHolder } from '../host/MiniAppElementStore'
import styles from './Box.module.css'
import clear from './clear.module.css'
import { fillsOf } from './readElement'

/**
 * The outer box of an element. Scripts think of sizes as limits that go down from the page: each element chooses its
 * size within those of its surroundings. CSS chooses from both sides, so each box knows what room it has.
 *
 *   <Box element={element} width={width}>{child}</Box>
 *
 * - `tight`: the surroundings have set the size, and a size of its own means nothing.
 * - `loose`: it may be as large as the surroundings, and is as large as its content.
 * - `open`: there is no limit, as along a scroll view.
 */
export type Room = 'tight' | 'loose' | 'open'

export interface Rooms {
  readonly x: Room
  readonly y: Room
  /** Of the row or column around it. */
  readonly flow?: 'row' | 'column'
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
  const x = room?.x ?? around.x
  const y = room?.y ?? around.y
  const isChoosing = x === 'loose' || y === 'loose'
  const isFilling = useSyncExternalStore(isChoosing ? element.subscribe : hearNothing, () => {
    const fills = isChoosing ? fillsOf(element) : null
    return `${x === 'loose' && fills?.x ? 'x' : ''}${y === 'loose' && fills?.y ? 'y' : ''}`
  })
  const rooms: Rooms = {
    x: inside?.x ?? roomInside(x, width),
    y: inside?.y ?? roomInside(y, height),
    flow: inside?.flow,
  }
  return (
    <Frame
      {...div}
      className={`${rooms.y === 'open' ? styles.open : styles.box} ${x === 'loose' ? styles.within : ''} ${isClear ? clear.clear : ''} ${className}`}
      style={given({
        width: sizeIn(x, width, isFilling.includes('x')),
        height: sizeIn(y, height, isFilling.includes('y')),
        maxHeight: y === 'loose' ? '100%' : undefined,
        ...style,
      })}
    >
      <RoomContext value={rooms}>{children}</RoomContext>
    </Frame>
  )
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
  /** What it leaves to the elements inside. */
  inside?: Partial<Rooms>
  /** It only places or sizes: what lies below takes the taps beside its content. */
  isClear?: boolean
  style?: BoxStyle
}

function sizeIn(room: Room, size: number | undefined, isFilling: boolean) {
  if (room === 'tight') return undefined
  if (size !== undefined && Number.isFinite(size)) return Math.max(0, size)
  return isFilling || (size !== undefined && room === 'loose') ? '100%' : undefined
}

const roomInside = (room: Room, size?: number): Room =>
  size !== undefined && (Number.isFinite(size) || room !== 'open') ? 'tight' : room
