import type { Point } from '../values/alignments'
import type { BoxStyle } from './Box'
import styles from './placeAt.module.css'

/** Returns styles for a box. They place its content at this point, if the content is smaller than the box. */
export function placeAt({ x, y }: Point): { className: string; style: BoxStyle } {
  const placeItems = `${names[y] ?? 'start'} ${names[x] ?? 'start'}`
  if (names[x] && names[y]) return { className: styles.place ?? '', style: { placeItems } }
  const part = (place: number) => (names[place] ? 'initial' : `${(place + 1) * 50}%`)
  return {
    className: `${styles.place} ${styles.between}`,
    style: { placeItems, '--place-x': part(x), '--place-y': part(y) },
  }
}

const names: Readonly<Record<number, string | undefined>> = { [-1]: 'start', 0: 'center', 1: 'end' }
