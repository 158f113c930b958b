import type { Point } from '../values/alignments'
import type { BoxStyle } from './Box'
import styles from './placeAt.module.css'

/** Puts content that is smaller than its box at this point of it. */
export function placeAt({ x, y }: Point): { className: string; style: BoxStyle } {
  const named = ['start', 'center', 'end']
  if (Number.isInteger(x) && Number.isInteger(y)) {
    return { className: styles.place ?? '', style: { placeItems: `${named[y + 1]} ${named[x + 1]}` } }
  }
  const part = (place: number) => `${(place + 1) * 50}%`
  const style = { '--place-x': part(x), '--place-y': part(y) }
  return { className: `${styles.place} ${styles.between}`, style }
}
