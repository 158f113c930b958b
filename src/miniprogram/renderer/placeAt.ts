import type { Point } from '../values/alignments'
import type { BoxStyle } from './Box'
import styles from './placeAt.module.css'

/** Puts content that is smaller than its box at this point of it. Boxes shift themselves where CSS has no name for it. */
export const placeAt = (point: Point): { className: string; style: BoxStyle } => ({
  className: styles.place ?? '',
  style: { placeItems: isNamed(point) ? `${names[point.y + 1]} ${names[point.x + 1]}` : 'start' },
})

const names = ['start', 'center', 'end']

export const isNamed = ({ x, y }: Point) => Number.isInteger(x) && Number.isInteger(y)

/** To a point of what is around it: as far from its own edge as from that one. */
export const shiftTo = ({ x, y }: Point): BoxStyle => ({
  left: `${(x + 1) * 50}%`,
  top: `${(y + 1) * 50}%`,
  translate: `${(x + 1) * -50}% ${(y + 1) * -50}%`,
})
