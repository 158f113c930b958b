import type { ComponentProps } from 'react'
import { type BoxStyle, RoomContext, type Rooms } from './Box'
import styles from './Cell.module.css'

/**
 * A part of an element in which others stand, with the room that they find there. Where that is loose the class says
 * where in the part they are placed.
 */
export const Cell = ({ x, y, className = '', children, ...div }: CellProps) => (
  <div {...div} className={`${styles.cell} ${className}`}>
    <RoomContext value={{ x, y }}>{children}</RoomContext>
  </div>
)

interface CellProps extends Pick<Rooms, 'x' | 'y'>, ComponentProps<'div'> {
  style?: BoxStyle
}
