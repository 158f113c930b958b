import type { ComponentProps } from 'react'
import { type BoxStyle, RoomContext, type Rooms } from './Box'
import styles from './Cell.module.css'

/**
 * A part of an element that contains other elements. `x` and `y` are the room of those elements. If it is loose,
 * `className` has to place them.
 */
export const Cell = ({ x, y, className = '', children, ...div }: CellProps) => (
  <div {...div} className={`${styles.cell} ${className}`}>
    <RoomContext value={{ x, y }}>{children}</RoomContext>
  </div>
)

interface CellProps extends Pick<Rooms, 'x' | 'y'>, ComponentProps<'div'> {
  style?: BoxStyle
}
