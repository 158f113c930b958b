import type { Place } from '../../ui_kit/zoom/zoom'

/**
 * Calculates the places of a file's pages, in pixels. The pages are below each other, and each is as large as the pane
 * allows, times the scale. They can't be measured, because only a few of them are drawn.
 */
export class PageLayout {
  readonly width: number
  readonly height: number
  readonly #pane: Size
  readonly #boxes: readonly PageBox[]

  constructor({ ratios, pane, scale }: { ratios: readonly number[]; pane: Size; scale: number }) {
    this.#pane = pane
    const sizes = ratios.map((ratio) => {
      const width = Math.min(pane.width, pane.height * ratio) * scale
      return { width, height: width / ratio }
    })
    this.width = sizes.reduce((widest, { width }) => Math.max(widest, width), pane.width)
    const length = sizes.reduce((sum, { height }) => sum + height + gap, -gap)
    this.height = Math.max(pane.height, length)
    // A single page is centred.
    let top = sizes.length === 1 ? (this.height - length) / 2 : 0
    this.#boxes = sizes.map(({ width, height }) => {
      const box = { left: (this.width - width) / 2, top, width, height }
      top += height + gap
      return box
    })
  }

  boxOf(index: number) {
    return this.#boxes[index] ?? { left: 0, top: 0, width: 0, height: 0 }
  }

  /** Returns the page at this height. A gap belongs to the page above it. */
  pageAt(y: number) {
    let [first, last] = [0, this.#boxes.length - 1]
    while (first < last) {
      const middle = Math.ceil((first + last) / 2)
      if (this.boxOf(middle).top <= y) first = middle
      else last = middle - 1
    }
    return first
  }

  /**
   * Returns the place that people read at this scroll position. At the beginning of the file this is the top of the
   * pane, and at the end the bottom. If it were always the middle, a small first or last page would never count as
   * read.
   */
  placeRead({ x, y }: Place): PagePlace {
    const { width, height } = this.#pane
    return this.placeAt({
      x: x + part(x, this.width - width) * width,
      y: y + part(y, this.height - height) * height,
    })
  }

  /** Returns the scroll position that shows this place again, after the pages were turned or resized. */
  scrollTo(place: PagePlace): Place {
    const { x, y } = this.pointOf(place)
    const { width, height } = this.#pane
    return { x: part(x, this.width) * (this.width - width), y: part(y, this.height) * (this.height - height) }
  }

  placeAt({ x, y }: Place): PagePlace {
    const index = this.pageAt(y)
    const { left, top, width, height } = this.boxOf(index)
    return { index, x: (x - left) / width, y: (y - top) / height }
  }

  pointOf({ index, x, y }: PagePlace): Place {
    const { left, top, width, height } = this.boxOf(index)
    return { x: left + x * width, y: top + y * height }
  }
}

const gap = 8
const part = (value: number, whole: number) => (whole > 0 ? value / whole : 0)

interface Size {
  readonly width: number
  readonly height: number
}

export interface PageBox extends Size {
  readonly left: number
  readonly top: number
}

/**
 * A point of a page. `x` and `y` are fractions of its width and height, so they don't change when the page is enlarged.
 */
export interface PagePlace {
  readonly index: number
  readonly x: number
  readonly y: number
}
