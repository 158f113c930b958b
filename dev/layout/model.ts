import { readyMade } from './readyMade.ts'
import { type Attributes, element, type Tree } from './Tree.ts'

/**
 * Calculates where each box of a page has to be, independently of the renderer. Each element passes limits to its
 * children, receives their sizes, and then places them.
 */
export function placesIn(page: Tree, size: Size): Places {
  const places: Record<number, Place> = {}
  const visit = ({ tree, inside, width, height }: Laid, x: number, y: number, view: Place) => {
    if (![x, y, width, height].every(Number.isFinite)) throw new Impossible('It has no end')
    const place = { x, y, width, height }
    // Boxes out of sight don't count: lists draw only the rows near the screen, and estimate the length of the rest.
    if (tree.id !== undefined && isWithin(place, view)) places[tree.id] = place
    const shown = tree.name.endsWith('_view') ? commonPart(place, view) : view
    for (const part of inside) visit(part, x + part.left, y + part.top, shown)
  }
  visit(layOut(page, { x: [0, size.width], y: [0, size.height] }), 0, 0, { x: 0, y: 0, ...size })
  return places
}

/** The places of the visible elements, by their ids. */
export type Places = Readonly<Record<number, Place>>

export interface Place extends Size {
  readonly x: number
  readonly y: number
}

interface Size {
  readonly width: number
  readonly height: number
}

/** Thrown for a page that no script would describe, because an element has no room or an infinite size. */
export class Impossible extends Error {}

/** The size of a letter, which is the same in all texts of these pages. `run.ts` measures it. */
export const letter = { width: 6, height: 15 }

/** Allows tiny differences, because sums of fractions aren't exact. */
const isWithin = (box: Place, view: Place) =>
  box.x > view.x - 0.01 &&
  box.y > view.y - 0.01 &&
  box.x + box.width < view.x + view.width + 0.01 &&
  box.y + box.height < view.y + view.height + 0.01

function commonPart(box: Place, view: Place): Place {
  const [x, y] = [Math.max(box.x, view.x), Math.max(box.y, view.y)]
  const right = Math.min(box.x + box.width, view.x + view.width)
  const bottom = Math.min(box.y + box.height, view.y + view.height)
  return { x, y, width: right - x, height: bottom - y }
}

// ---- limits ----

type Limit = readonly [least: number, most: number]

interface Limits {
  readonly x: Limit
  readonly y: Limit
}

const endless = Number.POSITIVE_INFINITY
const free: Limit = [0, endless]
const exactly = (size: number): Limit => [size, size]
const upTo = ([, most]: Limit): Limit => [0, most]
const cut = ([least, most]: Limit, size: number) => Math.max(least, Math.min(most, size))
/** Returns an element's own limits, as far as the surrounding ones allow them. */
const within = (own: Limit, around: Limit): Limit => [cut(around, own[0]), cut(around, own[1])]
const less = ([least, most]: Limit, room: number): Limit => [
  Math.max(0, least - room),
  Math.max(0, most - room),
]

function ended(size: number) {
  if (size === endless) throw new Impossible('It has no end')
  return size
}

// ---- elements ----

interface Laid extends Size {
  readonly tree: Tree
  readonly inside: readonly Placed[]
}

interface Placed extends Laid {
  readonly left: number
  readonly top: number
}

type Kind = (tree: Tree, limits: Limits) => Omit<Laid, 'tree'>

function layOut(tree: Tree, limits: Limits): Laid {
  const parts = readyMade[tree.name]?.(tree)
  if (parts) return { ...layOut(parts, limits), tree }
  const kind = kinds[tree.name]
  if (!kind) throw new Impossible(`Here stands no ${tree.name}`)
  return { ...kind(tree, limits), tree }
}

/** For elements that are as large as their only child. Without a child, they are as small as allowed. */
const wrapper: Kind = ({ children: [child] }, limits) => {
  if (!child) return { width: limits.x[0], height: limits.y[0], inside: [] }
  const laid = layOut(child, limits)
  return { width: laid.width, height: laid.height, inside: [{ ...laid, left: 0, top: 0 }] }
}

const limited =
  (limitsOf: (attributes: Attributes) => Limits): Kind =>
  (tree, around) => {
    const own = limitsOf(tree.attributes)
    return wrapper(tree, { x: within(own.x, around.x), y: within(own.y, around.y) })
  }

const numbersIn = (text = '') => (text.match(/-?[\d.]+/g) ?? []).map(Number)

const padding: Kind = ({ attributes, children: [child] }, { x, y }) => {
  const [left = 0, top = 0, right = 0, bottom = 0] = numbersIn(attributes.padding)
  if (left + right > x[1] || top + bottom > y[1]) throw new Impossible('There is only padding')
  const laid = child && layOut(child, { x: less(x, left + right), y: less(y, top + bottom) })
  return {
    width: cut(x, (laid?.width ?? 0) + left + right),
    height: cut(y, (laid?.height ?? 0) + top + bottom),
    inside: laid ? [{ ...laid, left, top }] : [],
  }
}

const align: Kind = ({ attributes, children: [child] }, { x, y }) => {
  const laid = child && layOut(child, { x: upTo(x), y: upTo(y) })
  const sizeIn = (limit: Limit, content = 0, factor = limit[1] === endless ? 1 : undefined) =>
    cut(limit, factor === undefined ? endless : content * factor)
  const width = sizeIn(x, laid?.width, attributes.widthFactor)
  const height = sizeIn(y, laid?.height, attributes.heightFactor)
  const [atX = 0, atY = 0] = numbersIn(attributes.alignment)
  if (!laid) return { width, height, inside: [] }
  return {
    width,
    height,
    inside: [{ ...laid, left: part(atX, width - laid.width), top: part(atY, height - laid.height) }],
  }
}

/** Returns how much of the free room is before an element. `point` is -1 at the start, and 1 at the end. */
const part = (point: number, room: number) => ((point + 1) / 2) * room

/** Treats rows and columns alike: everything is measured along the axis of their children, or across it. */
const wayOf = (isRow: boolean) => ({
  limits: (along: Limit, across: Limit) => (isRow ? { x: along, y: across } : { x: across, y: along }),
  along: ({ x, y }: Limits) => (isRow ? x : y),
  across: ({ x, y }: Limits) => (isRow ? y : x),
  length: ({ width, height }: Size) => (isRow ? width : height),
  breadth: ({ width, height }: Size) => (isRow ? height : width),
  size: (length: number, breadth: number) =>
    isRow ? { width: length, height: breadth } : { width: breadth, height: length },
  put: (laid: Laid, from: number, beside: number): Placed =>
    isRow ? { ...laid, left: from, top: beside } : { ...laid, left: beside, top: from },
})

const isRow = (direction = '') => direction === 'Axis.horizontal'
const nameOf = (choice = '') => choice.slice(choice.indexOf('.') + 1)
const sum = (sizes: readonly number[]) => sizes.reduce((all, size) => all + size, 0)

/** Returns the room before the first child, and the room between two children. */
function spread(way: string, room: number, count: number) {
  if (way === 'end') return [room, 0] as const
  if (way === 'center') return [room / 2, 0] as const
  if (way === 'spaceBetween') return [0, count > 1 ? room / (count - 1) : 0] as const
  if (way === 'spaceAround') return [room / count / 2, room / count] as const
  if (way === 'spaceEvenly') return [room / (count + 1), room / (count + 1)] as const
  return [0, 0] as const
}

const flex: Kind = ({ attributes, children }, limits) => {
  const way = wayOf(isRow(attributes.direction))
  const [along, broadest] = [way.along(limits), way.across(limits)[1]]
  const side = nameOf(attributes.crossAxisAlignment)
  const across = side === 'stretch' ? exactly(ended(broadest)) : upTo(way.across(limits))
  const shareOf = ({ name, attributes }: Tree) =>
    /^(expanded|flexible)$/.test(name) ? (attributes.flex ?? 1) : 0
  // Lay out the children with a size of their own first. The others share the room that is left.
  const others = children.map((child) =>
    shareOf(child) ? undefined : layOut(child, way.limits(free, across)),
  )
  const rest = Math.max(0, along[1] - sum(others.map((other) => (other ? way.length(other) : 0))))
  const shares = sum(children.map(shareOf))
  const laid = children.map((child, index) => {
    if (others[index]) return others[index]
    const share = (ended(rest) * shareOf(child)) / shares
    const least = nameOf(child.attributes.fit) === 'loose' ? 0 : share
    return { ...wrapper(child, way.limits([least, share], across)), tree: child }
  })
  const content = sum(laid.map(way.length))
  const isLong = along[1] < endless && nameOf(attributes.mainAxisSize) !== 'min'
  const length = cut(along, isLong ? endless : content)
  if (content > length + 0.01) throw new Impossible('It is too long')
  const breadth = cut(way.across(limits), Math.max(0, ...laid.map(way.breadth)))
  const [first, between] = spread(nameOf(attributes.mainAxisAlignment), length - content, laid.length)
  const point = { start: -1, end: 1 }[side] ?? 0
  let from = first
  const inside = laid.map((child) => {
    from += way.length(child) + between
    return way.put(child, from - way.length(child) - between, part(point, breadth - way.breadth(child)))
  })
  return { ...way.size(length, breadth), inside }
}

const stack: Kind = ({ attributes, children }, { x, y }) => {
  const isExpanding = nameOf(attributes.fit) === 'expand'
  const inner = isExpanding ? { x: exactly(x[1]), y: exactly(y[1]) } : { x: upTo(x), y: upTo(y) }
  const others = children.map((child) => (child.name === 'positioned' ? undefined : layOut(child, inner)))
  const sizes = others.filter((other) => other !== undefined)
  const width = sizes.length > 0 ? Math.max(x[0], ...sizes.map(({ width }) => width)) : ended(x[1])
  const height = sizes.length > 0 ? Math.max(y[0], ...sizes.map(({ height }) => height)) : ended(y[1])
  const [atX = 0, atY = 0] = numbersIn(attributes.alignment)
  const inside = children.map((child, index) => {
    const { left, right, top, bottom, ...own } = child.attributes
    const limits = { x: between(left, right, own.width, width), y: between(top, bottom, own.height, height) }
    const laid = others[index] ?? { ...wrapper(child, limits), tree: child }
    const [restX, restY] = [width - laid.width, height - laid.height]
    return {
      ...laid,
      left: left ?? (right === undefined ? part(atX, restX) : restX - right),
      top: top ?? (bottom === undefined ? part(atY, restY) : restY - bottom),
    }
  })
  return { width, height, inside }
}

function between(from: number | undefined, to: number | undefined, own: number | undefined, room: number) {
  if (from !== undefined && to !== undefined) return exactly(Math.max(0, room - from - to))
  return own === undefined ? free : exactly(own)
}

const wrap: Kind = ({ attributes, children }, { x, y }) => {
  const { spacing = 0, runSpacing = 0 } = attributes
  let [left, top, bottom, width] = [0, 0, 0, 0]
  const inside = children.map((child) => {
    const laid = layOut(child, { x: upTo(x), y: free })
    if (left > 0 && left + laid.width > x[1] + 0.001) [left, top] = [0, bottom + runSpacing]
    const placed = { ...laid, left, top }
    left += laid.width + spacing
    width = Math.max(width, left - spacing)
    bottom = Math.max(bottom, top + laid.height)
    return placed
  })
  if (bottom > y[1]) throw new Impossible('It is too high')
  return { width: cut(x, width), height: cut(y, bottom), inside }
}

// ---- elements that scroll ----

const scrollView: Kind = (tree, limits) => {
  const way = wayOf(isRow(tree.attributes.scrollDirection))
  const laid = { ...padding(tree, way.limits(free, way.across(limits))), tree }
  const [length, breadth] = [
    cut(way.along(limits), way.length(laid)),
    cut(way.across(limits), way.breadth(laid)),
  ]
  const from = tree.attributes.reverse ? length - way.length(laid) : 0
  return { ...way.size(length, breadth), inside: [way.put(laid, from, 0)] }
}

const list: Kind = ({ attributes, children }, limits) => {
  const { scrollDirection: direction = 'Axis.vertical', shrinkWrap, reverse, padding } = attributes
  const way = wayOf(isRow(direction))
  const rows = element(
    'flex',
    { direction, crossAxisAlignment: 'CrossAxisAlignment.stretch' },
    ...(reverse ? children.toReversed() : children),
  )
  const breadth = ended(way.across(limits)[1])
  const laid = layOut(element('padding', { padding }, rows), way.limits(free, exactly(breadth)))
  const length = shrinkWrap ? cut(way.along(limits), way.length(laid)) : ended(way.along(limits)[1])
  const from = reverse ? length - way.length(laid) : 0
  return { ...way.size(length, breadth), inside: [way.put(laid, from, 0)] }
}

const cells: Kind = ({ attributes, children }, limits) => {
  const {
    crossAxisCount: count = 2,
    mainAxisSpacing = 0,
    crossAxisSpacing = 0,
  } = attributes.gridDelegate ?? {}
  const size = (ended(limits.x[1]) - crossAxisSpacing * (count - 1)) / count
  const placed = children.map((child, index) => {
    const [column, row] = [index % count, Math.floor(index / count)]
    const place = { left: column * (size + crossAxisSpacing), top: row * (size + mainAxisSpacing) }
    return element('positioned', { ...place, width: size, height: size }, child)
  })
  const height = Math.ceil(children.length / count) * (size + mainAxisSpacing) - mainAxisSpacing
  return layOut(
    element('sized_box', { height: Math.max(0, height) }, element('stack', {}, ...placed)),
    limits,
  )
}

/** Pages side by side, each as large as the whole view. */
const pages: Kind = ({ children }, limits) => {
  const all = children.map((page) => element('sized_box', { width: limits.x[1] }, page))
  return layOut(element('list_view', { scrollDirection: 'Axis.horizontal' }, ...all), limits)
}

// ---- elements without children ----

/** A picture keeps its proportions as far as the limits allow that. */
const image: Kind = ({ attributes }, { x, y }) => {
  const { width: own = 0, height: ownHeight = 0 } = attributes
  const ratio = own / ownHeight
  let width = Math.min(own, x[1], y[1] * ratio)
  width = Math.max(width, x[0], y[0] * ratio)
  return { width: cut(x, width), height: cut(y, width / ratio), inside: [] }
}

const text: Kind = ({ attributes: { text = '' } }, { x, y }) => {
  const most = Math.floor(x[1] / letter.width + 0.01)
  let [lines, line, longest] = [1, 0, 0]
  for (const { length } of text.split(' ')) {
    if (length > most) throw new Impossible('A word is too long')
    const isNew = line > 0 && line + 1 + length > most
    if (isNew) lines++
    line = isNew || line === 0 ? length : line + 1 + length
    longest = Math.max(longest, line)
  }
  if (lines * letter.height > y[1]) throw new Impossible('A text is too high')
  const width = lines > 1 ? x[1] : longest * letter.width
  return { width: cut(x, width), height: cut(y, lines * letter.height), inside: [] }
}

const kinds: Readonly<Record<string, Kind>> = {
  ...{ colored_box: wrapper, decorated_box: wrapper, gesture_detector: wrapper, clip_r_rect: wrapper },
  ...{ padding, align, flex, stack, wrap, image, rich_text: text },
  sized_box: limited(({ width, height }) => ({
    x: width === undefined ? free : exactly(width),
    y: height === undefined ? free : exactly(height),
  })),
  constrained_box: limited(({ constraints: { minWidth = 0, maxWidth = endless, ...more } = {} }) => ({
    x: [minWidth, maxWidth],
    y: [more.minHeight ?? 0, more.maxHeight ?? endless],
  })),
  ...{ single_child_scroll_view: scrollView, list_view: list, sliver_grid: cells },
  ...{ mp_page_view: pages, tab_bar_view: pages },
}
