/**
 * How a picture is enlarged and moved. `x` and `y` are the position of its top left corner on the page. They are
 * fractions of the page's width and height, so that the picture stays in place when the page changes its size.
 */
export interface Zoom {
  readonly scale: number
  readonly x: number
  readonly y: number
}

export const unzoomed: Zoom = { scale: 1, x: 0, y: 0 }

/** Enlarges a picture three times. The tapped point stays under the finger. */
export const zoomedAt = ({ x, y }: Place, size: PageSize): Zoom => ({
  scale: 3,
  x: (-2 * x) / size.width,
  y: (-2 * y) / size.height,
})

/** The `transform` of a picture that is as large as its page. Its origin is the top left corner. */
export const transformOf = ({ scale, x, y }: Zoom) => `translate(${100 * x}%, ${100 * y}%) scale(${scale})`

/**
 * One finger moves an enlarged picture. Two fingers also change its size, by default up to five times. The picture
 * follows the fingers, but always covers its whole page.
 */
export function zoomedBy(zoom: Zoom, { before, after, size }: FingerMove, most = 5): Zoom {
  const scale = scaledBy(zoom.scale, { before, after }, most)
  const growth = scale / zoom.scale
  const from = middle(before)
  const to = middle(after)
  return {
    scale,
    x: between(1 - scale, (to.x - from.x * growth) / size.width + zoom.x * growth, 0),
    y: between(1 - scale, (to.y - from.y * growth) / size.height + zoom.y * growth, 0),
  }
}

export const scaledBy = (scale: number, { before, after }: Pick<FingerMove, 'before' | 'after'>, most = 5) =>
  between(1, scale * (distance(after) / distance(before)), most)

export const middle = (places: readonly Place[]): Place => ({
  x: places.reduce((sum, { x }) => sum + x, 0) / places.length,
  y: places.reduce((sum, { y }) => sum + y, 0) / places.length,
})

export interface Place {
  readonly x: number
  readonly y: number
}

export interface FingerMove {
  /** Where the fingers were and where they are, from the corner of the element that they touch. */
  readonly before: readonly Place[]
  readonly after: readonly Place[]
  /** The size of the touched element. */
  readonly size: PageSize
}

export interface PageSize {
  readonly width: number
  readonly height: number
}

const between = (least: number, value: number, most: number) => Math.min(Math.max(value, least), most)

const distance = ([one, other]: readonly Place[]) =>
  one && other ? Math.max(1, Math.hypot(one.x - other.x, one.y - other.y)) : 1
