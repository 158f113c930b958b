import type { ComponentProps } from 'react'
import { type BoxStyle, RoomContext, type Rooms } from './Box'
import styles from './Cell.module.css'

/**
 * A part of an element, with other elements inside. `x` and `y` tell which sizes these may choose: see `Room`. If they
 * are "loose", the elements may be smaller than the part, so `className` has to place them.
 */
export const Cell = ({ x, y, className = '', children, ...div }: CellProps) => (
  <div {...div} className={`${styles.cell} ${className}`}>
    <RoomContext value={{ x, y }}>{children}</RoomContext>
  </div>
)

interface CellProps extends Pick<Rooms, 'x' | 'y'>, ComponentProps<'div'> {
  style?: BoxStyle
}
