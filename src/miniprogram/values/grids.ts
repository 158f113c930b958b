import {
  type JsonMap,
  number,
  or,
  type Reader,
  read,
  required,
  strictDecimal,
  strictMap,
  strictWhole,
  Unreadable,
} from './readers'

/** Cells in lines across the way that a view scrolls. */
export interface GridLayout {
  /** How many stand in a line, or else how long each may be at most. */
  readonly count?: number
  readonly extent?: number
  /** Between the lines, and between the cells of a line. */
  readonly mainAxisSpacing: number
  readonly crossAxisSpacing: number
  /** Of a cell: its length across, divided by its length along the way. */
  readonly childAspectRatio: number
}

const gapsRead = (number: Reader<number | undefined>) => ({
  mainAxisSpacing: or(number, 0),
  crossAxisSpacing: or(number, 0),
  childAspectRatio: or(number, 1),
})

const layoutReader =
  (number: Reader<number | undefined>, other: (values: JsonMap) => GridLayout): Reader<GridLayout> =>
  (values, key) => {
    const layout = required(strictMap)(values, key)
    if (layout.type === 'SliverGridDelegateWithFixedCrossAxisCount')
      return { count: required(strictWhole)(layout, 'crossAxisCount'), ...read(gapsRead(number), layout) }
    if (layout.type === 'SliverGridDelegateWithMaxCrossAxisExtent')
      return { extent: required(number)(layout, 'maxCrossAxisExtent'), ...read(gapsRead(number), layout) }
    return other(layout)
  }

/** In a "grid_view". One of an unknown type has two columns of squares. */
export const gridLayout = layoutReader(number, () => ({
  count: 2,
  mainAxisSpacing: 0,
  crossAxisSpacing: 0,
  childAspectRatio: 1,
}))

/** In a "sliver_grid". */
export const strictGridLayout = layoutReader(strictDecimal, ({ type }) => {
  throw new Unreadable(`${type} is no grid`)
})
