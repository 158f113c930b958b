/**
 * Call this when the page is drawn sideways. Browsers measure along the window. So a finger that moves down the page
 * would count as moving across it, and lists would open far from their fields. This function makes the browser's own
 * functions measure along the page, so that the code of libraries also works.
 */
export function measureAlongPage(newQuarters: QuarterTurns, newPage: PageSize) {
  quarters = newQuarters
  page = newPage
  if (quarters === 0 || isInstalled) return
  isInstalled = true
  for (const measured of [Element.prototype, Range.prototype]) {
    const { getBoundingClientRect } = measured
    measured.getBoundingClientRect = function () {
      return boxOnPage(getBoundingClientRect.call(this))
    }
  }
  replacePair(MouseEvent.prototype, 'clientX', 'clientY', placeOnPage)
  if ('Touch' in globalThis) replacePair(Touch.prototype, 'clientX', 'clientY', placeOnPage)
  replacePair(VisualViewport.prototype, 'width', 'height', sizeOnPage)
  replacePair(document.documentElement, 'clientWidth', 'clientHeight', sizeOnPage)
}

/** How far the page is turned against the window, in clockwise quarters. */
export type QuarterTurns = 0 | 1 | 3

interface PageSize {
  readonly width: number
  readonly height: number
}

let isInstalled = false
let quarters: QuarterTurns = 0
let page: PageSize = { width: 0, height: 0 }

type Pair = readonly [number, number]

function placeOnPage(x: number, y: number): Pair {
  if (quarters === 1) return [y, page.height - x]
  return quarters === 3 ? [page.width - y, x] : [x, y]
}

const sizeOnPage = (width: number, height: number): Pair => (quarters ? [height, width] : [width, height])

function boxOnPage({ left, top, right, bottom, width, height }: DOMRect) {
  const [x, y] = placeOnPage(left, top)
  const [otherX, otherY] = placeOnPage(right, bottom)
  return new DOMRect(Math.min(x, otherX), Math.min(y, otherY), ...sizeOnPage(width, height))
}

/** Makes two properties of the browser, such as width and height, return what `turn` makes of their values. */
function replacePair(target: object, first: string, second: string, turn: (...pair: Pair) => Pair) {
  const getters = [first, second].map((name) => getterOf(target, name))
  const pairOf = (owner: unknown) => turn(...(getters.map((get) => get.call(owner)) as [number, number]))
  for (const [index, name] of [first, second].entries()) {
    Object.defineProperty(target, name, {
      configurable: true,
      get() {
        return pairOf(this)[index]
      },
    })
  }
}

function getterOf(target: object | null, name: string): () => number {
  if (!target) throw new Error(`The browser has no ${name}`)
  return Object.getOwnPropertyDescriptor(target, name)?.get ?? getterOf(Object.getPrototypeOf(target), name)
}
