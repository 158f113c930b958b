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

/** A grid of cells. Its lines run across the direction in which the view scrolls. */
export interface GridLayout {
  /** Each layout has one of these: how many cells are in a line, or how long each cell may be at most. */
  readonly count?: number
  readonly extent?: number
  /** The gaps between the lines, and between the cells of a line. */
  readonly mainAxisSpacing: number
  readonly crossAxisSpacing: number
  /** The length of a cell along its line, divided by its length in the direction of scrolling. */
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

/** Reads the layout of a "grid_view". An unknown type means two columns of squares. */
export const gridLayout = layoutReader(number, () => ({
  count: 2,
  mainAxisSpacing: 0,
  crossAxisSpacing: 0,
  childAspectRatio: 1,
}))

/** Reads the layout of a "sliver_grid". */
export const strictGridLayout = layoutReader(strictDecimal, ({ type }) => {
  throw new Unreadable(`${type} is no grid`)
})
