import type { Place } from '../../ui_kit/zoom/zoom'

/** A point of a page, in parts of its size: it stays the same however the page is enlarged. */
export interface PagePlace {
  readonly index: number
  readonly x: number
  readonly y: number
}

/** What lies at this point of the scroller. */
export function placeAt(scroller: HTMLElement, { x, y }: Place): PagePlace {
  const pages = pagesIn(scroller)
  const { left, top } = scroller.getBoundingClientRect()
  let [first, last] = [0, pages.length - 1]
  while (first < last) {
    const middle = Math.ceil((first + last) / 2)
    if (boxOf(pages, middle).top <= top + y) first = middle
    else last = middle - 1
  }
  const box = boxOf(pages, first)
  return { index: first, x: (left + x - box.left) / box.width, y: (top + y - box.top) / box.height }
}

/** Scrolls until the place lies at this point. */
export function bringTo(scroller: HTMLElement, place: PagePlace, point: Place) {
  const { x, y } = pointOf(scroller, place)
  scroller.scrollLeft += x - point.x
  scroller.scrollTop += y - point.y
}

/**
 * What the person reads: at the beginning of the file it lies at the top, at its end at the bottom, so that the first
 * page counts as well as the last, however small they are.
 */
export const placeRead = (scroller: HTMLElement) =>
  placeAt(scroller, {
    x: part(scroller.scrollLeft, scroller.scrollWidth - scroller.clientWidth) * scroller.clientWidth,
    y: part(scroller.scrollTop, scroller.scrollHeight - scroller.clientHeight) * scroller.clientHeight,
  })

/** Scrolls there again, after the pages have turned or got another size. */
export function readOn(scroller: HTMLElement, place: PagePlace) {
  const { scrollLeft, scrollTop, scrollWidth, scrollHeight, clientWidth, clientHeight } = scroller
  const { x, y } = pointOf(scroller, place)
  scroller.scrollLeft = part(scrollLeft + x, scrollWidth) * (scrollWidth - clientWidth)
  scroller.scrollTop = part(scrollTop + y, scrollHeight) * (scrollHeight - clientHeight)
}

function pointOf(scroller: HTMLElement, { index, x, y }: PagePlace): Place {
  const { left, top } = scroller.getBoundingClientRect()
  const box = boxOf(pagesIn(scroller), index)
  return { x: box.left + x * box.width - left, y: box.top + y * box.height - top }
}

const part = (value: number, whole: number) => (whole > 0 ? value / whole : 0)
const pagesIn = (scroller: HTMLElement) => scroller.firstElementChild?.children ?? scroller.children
const boxOf = (pages: HTMLCollection, index: number) => pages[index]?.getBoundingClientRect() ?? new DOMRect()
