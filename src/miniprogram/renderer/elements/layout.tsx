import { type ReactNode, useLayoutEffect, useRef, useState, useSyncExternalStore } from 'react'
import type { MiniAppElementHolder } from '../../host/MiniAppElementStore'
import { alignment } from '../../values/alignments'
import { insets, paddingOf } from '../../values/lengths'
import {
  choice,
  flag,
  mapOf,
  number,
  oneOf,
  or,
  required,
  text,
  toMap,
  toNumber,
  toWholeNumber,
  type ValuesOf,
  whole,
} from '../../values/readers'
import { Box, given, type Room, useFills, useRooms } from '../Box'
import { child, children } from '../elementReaders'
import { type Drawn, type Fills, kind } from '../kinds'
import { placeAt, shiftTo } from '../placeAt'
import { childFills, fillsOf, nothing, readElement } from '../readElement'
import styles from './layout.module.css'

// ---- around one element ----

const paddingTable = { padding: insets, child }

const Padding = ({ padding, child, element }: Drawn<typeof paddingTable>) => (
  <Box isClear element={element} style={{ padding: paddingOf(padding) }}>
    {child}
  </Box>
)

const opacityTable = { opacity: or(number, 1), child }

const Opacity = ({ opacity, child, element }: Drawn<typeof opacityTable>) => (
  <Box isClear element={element} style={{ opacity }}>
    {child}
  </Box>
)

const transformTable = { transform: text, child }

/** About the middle of the element, as CSS does it. */
const Transform = ({ transform, child, element }: Drawn<typeof transformTable>) => (
  <Box isClear element={element} style={{ transform: parseMatrixText(transform) }}>
    {child}
  </Box>
)

/** "matrix(1, 0, 0, 1, 10, 20)". What isn't a number is as if nothing happened there. */
export function parseMatrixText(text = '') {
  const parts = text.replaceAll(/matrix\(|\)/g, '').split(',')
  if (parts.length !== 6) return undefined
  return `matrix(${parts.map((part, index) => toNumber(part) ?? Number(index === 0 || index === 3)).join(', ')})`
}

const ignorePointerTable = { ignoring: or(flag, true), child }

const IgnorePointer = ({ ignoring, child, element }: Drawn<typeof ignorePointerTable>) => (
  <Box isClear element={element} className={ignoring ? styles.untouchable : ''}>
    {child}
  </Box>
)

const offstageTable = { offstage: or(flag, true), child }

/** Something without any size stands for it. */
const Offstage = ({ offstage, child, element }: Drawn<typeof offstageTable>) => (
  <>
    <Box isClear element={element} className={offstage ? styles.offstage : ''} inert={offstage}>
      {child}
    </Box>
    {offstage && <div />}
  </>
)

const visibilityTable = { visible: or(flag, false), child }

const Visibility = ({ visible, child, element }: Drawn<typeof visibilityTable>) =>
  visible ? (
    <Box isClear element={element}>
      {child}
    </Box>
  ) : (
    <div />
  )

const sizedBoxTable = { width: number, height: number, child }

const SizedBox = ({ width, height, child, element }: Drawn<typeof sizedBoxTable>) => (
  <Box isClear element={element} width={width} height={height}>
    {child}
  </Box>
)

function sizedBoxFills({ width, height }: Drawn<typeof sizedBoxTable>, element: MiniAppElementHolder) {
  const inside = childFills(element)
  return {
    x: width === undefined ? inside.x : !Number.isFinite(width),
    y: height === undefined ? inside.y : !Number.isFinite(height),
  }
}

const limitsTable = { minWidth: number, maxWidth: number, minHeight: number, maxHeight: number }
const constrainedBoxTable = { constraints: required(mapOf(limitsTable)), child }

const ConstrainedBox = ({ constraints, child, element }: Drawn<typeof constrainedBoxTable>) => (
  <LimitedContent element={element} {...constraints}>
    {child}
  </LimitedContent>
)

function constrainedBoxFills(
  { constraints }: Drawn<typeof constrainedBoxTable>,
  element: MiniAppElementHolder,
) {
  const inside = childFills(element)
  const fills = (least = 0, most = Number.POSITIVE_INFINITY, isFilling: boolean) =>
    least === Number.POSITIVE_INFINITY || (isFilling && most === Number.POSITIVE_INFINITY)
  return {
    x: fills(constraints.minWidth, constraints.maxWidth, inside.x),
    y: fills(constraints.minHeight, constraints.maxHeight, inside.y),
  }
}

const limitedBoxTable = { maxWidth: number, maxHeight: number, child }

/** Its limits are for where there is no other. */
function LimitedBox({ maxWidth, maxHeight, child, element }: Drawn<typeof limitedBoxTable>) {
  const { x, y } = useRooms()
  return (
    <LimitedContent
      element={element}
      maxWidth={x === 'open' ? maxWidth : undefined}
      maxHeight={y === 'open' ? maxHeight : undefined}
    >
      {child}
    </LimitedContent>
  )
}

/** What would take all the room is as large as the limits let it. */
function LimitedContent({ element, children, ...limits }: LimitedContentProps) {
  const { minWidth, maxWidth, minHeight, maxHeight } = limits
  const { x, y } = useRooms()
  const isLimited = { x: Number.isFinite(maxWidth), y: Number.isFinite(maxHeight) }
  const fills = useFills(element.state.children?.[0], isLimited.x || isLimited.y)
  const roomIn = (room: Room, isLimited: boolean) => (isLimited && room === 'open' ? 'loose' : room)
  return (
    <Box
      isClear
      element={element}
      className={styles.limited}
      width={fills.x ? maxWidth : undefined}
      height={fills.y ? maxHeight : undefined}
      style={{ '--least-width': pixels(minWidth), '--least-height': pixels(minHeight) }}
      inside={{ x: roomIn(x, isLimited.x), y: roomIn(y, isLimited.y), isWrapped: true }}
    >
      <div style={given({ maxWidth: pixels(maxWidth), maxHeight: pixels(maxHeight) })}>{children}</div>
    </Box>
  )
}

const pixels = (size?: number) => (Number.isFinite(size) ? `${size}px` : undefined)

interface LimitedContentProps extends Partial<ValuesOf<typeof limitsTable>> {
  element: MiniAppElementHolder
  children: ReactNode
}

const alignTable = { alignment, widthFactor: number, heightFactor: number, child }

/** With a factor it is that many times as large as its content. */
const Align = ({ alignment, widthFactor, heightFactor, child, element }: Drawn<typeof alignTable>) => {
  const [box, size] = useContentSize(`${widthFactor ?? 1}${heightFactor ?? 1}` !== '11')
  const times = (size?: number, factor = 1) =>
    size === undefined || factor === 1 ? undefined : size * factor
  return (
    <Box
      isClear
      ref={box}
      element={element}
      width={times(size?.inlineSize, widthFactor)}
      height={times(size?.blockSize, heightFactor)}
      inside={{ ...useLooseRooms(), point: alignment }}
      {...placeAt(alignment)}
    >
      {child}
    </Box>
  )
}

function alignFills({ widthFactor, heightFactor }: Drawn<typeof alignTable>, element: MiniAppElementHolder) {
  const inside = childFills(element)
  return { x: widthFactor === undefined || inside.x, y: heightFactor === undefined || inside.y }
}

// ---- around several ----

const spread = ['start', 'end', 'center', 'spaceBetween', 'spaceAround', 'spaceEvenly'] as const
const directions = {
  textDirection: choice('rtl', 'ltr'),
  verticalDirection: or(choice('up', 'down'), 'down'),
}

const flexTable = {
  direction: required(choice('horizontal', 'vertical')),
  mainAxisAlignment: or(choice(...spread), 'start'),
  mainAxisSize: or(choice('min', 'max'), 'max'),
  crossAxisAlignment: or(choice('start', 'end', 'center', 'stretch', 'baseline'), 'center'),
  textBaseline: choice('alphabetic', 'ideographic'),
  ...directions,
  children,
}

function Flex({ children, element, ...flex }: Drawn<typeof flexTable>) {
  const rooms = useRooms()
  const isRow = flex.direction === 'horizontal'
  const [along, across] = isRow ? (['x', 'y'] as const) : (['y', 'x'] as const)
  const isStretched = flex.crossAxisAlignment === 'stretch' && rooms[across] !== 'open'
  const isBackwards = isRow ? flex.textDirection === 'rtl' : flex.verticalDirection === 'up'
  const isMirrored = !isRow && flex.textDirection === 'rtl'
  const shares = useSyncExternalStore(element.subscribe, () => sharesIn(flex, element))
  return (
    <Box
      isClear
      element={element}
      className={styles.flex}
      style={{
        flexDirection: `${isRow ? 'row' : 'column'}${isBackwards ? '-reverse' : ''}`,
        justifyContent: cssNames[flex.mainAxisAlignment],
        alignItems: cssNames[(isMirrored && opposites[flex.crossAxisAlignment]) || flex.crossAxisAlignment],
      }}
      inside={{
        ...useLooseRooms(),
        [along]: 'open',
        ...(isStretched && { [across]: 'tight' }),
        flow: { axis: along, shares },
      }}
    >
      {children}
    </Box>
  )
}

const opposites: Readonly<Partial<Record<string, 'start' | 'end'>>> = { start: 'end', end: 'start' }

type FlexValues = Pick<Drawn<typeof flexTable>, 'direction' | 'mainAxisSize' | 'crossAxisAlignment'>

/** Each child is asked once for everything: it asks its own. */
function flexFills(flex: FlexValues, { state }: MiniAppElementHolder): Fills {
  const isRow = flex.direction === 'horizontal'
  const all = (state.children ?? []).map((child) => ({ child, fills: fillsOf(child) }))
  // Nothing is left of the room when somebody takes a whole share.
  const isLong =
    flex.mainAxisSize === 'max' ||
    all.some(({ child, fills }) => isSharing(child) && (!isLoose(child) || fills[isRow ? 'x' : 'y']))
  const isBroad = flex.crossAxisAlignment === 'stretch' || all.some(({ fills }) => fills[isRow ? 'y' : 'x'])
  return isRow ? { x: isLong, y: isBroad } : { x: isBroad, y: isLong }
}

/** Into how many shares the free room goes. None when the row or column is only as long as its content. */
function sharesIn(flex: FlexValues, element: MiniAppElementHolder) {
  const sharing = element.state.children?.filter(isSharing) ?? []
  const hasRoom = () => flexFills(flex, element)[flex.direction === 'horizontal' ? 'x' : 'y']
  if (sharing.length === 0 || !(flex.mainAxisSize === 'max' || hasRoom())) return 0
  return sharing.reduce((sum, child) => sum + Number(readElement(child)?.values.flex ?? 0), 0)
}

const isSharing = ({ state }: MiniAppElementHolder) => /^(expanded|flexible)$/.test(`${state.node.name}`)
const isLoose = (child: MiniAppElementHolder) => readElement(child)?.values.fit === 'loose'

/** Whether any of its children does. Each is asked once for both: it asks its own. */
function fillsInside({ state }: MiniAppElementHolder): Fills {
  const all = state.children?.filter(({ state }) => state.node.name !== 'positioned').map(fillsOf) ?? []
  return { x: all.some(({ x }) => x), y: all.some(({ y }) => y) }
}

const expandedTable = { flex: or(whole, 1), child }
const flexibleTable = { ...expandedTable, fit: required(choice('tight', 'loose')) }

const Expanded = (expanded: Drawn<typeof expandedTable>) => <Flexible {...expanded} fit="tight" />

/** Takes a share of the row or column around it. What it doesn't need of a loose one goes to no other. */
function Flexible({ flex, fit, child, element }: Drawn<typeof flexibleTable>) {
  const { axis, shares } = useRooms().flow ?? { axis: 'x', shares: 1 }
  const fills = useFills(element, fit === 'loose')
  const isWhole = fit === 'tight' || fills[axis]
  // CSS hands on what is left, unless the parts make one whole.
  const share = shares > 0 ? `${flex / shares} 1 0px` : '0 1 auto'
  const most = isWhole || shares === 0 ? undefined : 'max-content'
  return (
    <Box
      isClear
      element={element}
      room={{ [axis]: isWhole ? 'tight' : 'loose' }}
      style={{ flex: share, [axis === 'x' ? 'maxWidth' : 'maxHeight']: most }}
    >
      {child}
    </Box>
  )
}

const stackTable = {
  fit: required(choice('loose', 'expand', 'passthrough')),
  alignment,
  textDirection: choice('rtl', 'ltr'),
  children,
}

function Stack({ fit, alignment, children, element }: Drawn<typeof stackTable>) {
  const { x, y } = useRooms()
  const rooms = { loose: useLooseRooms(), expand: { x: 'tight', y: 'tight' }, passthrough: { x, y } } as const
  const inside = rooms[fit]
  const { className, style } = placeAt(alignment)
  return (
    <Box
      isClear
      element={element}
      className={`${styles.stack} ${className}`}
      style={{
        ...style,
        ...(inside.x === 'tight' && { justifyItems: 'stretch' }),
        ...(inside.y === 'tight' && { alignItems: 'stretch' }),
      }}
      inside={{ ...inside, point: alignment }}
    >
      {children}
    </Box>
  )
}

/** Without anything that could say how large it must be, it is as large as it may. */
function stackFills({ fit }: Drawn<typeof stackTable>, element: MiniAppElementHolder) {
  const isFree = (element.state.children ?? []).every(({ state }) => state.node.name === 'positioned')
  return fit === 'expand' || isFree ? { x: true, y: true } : fillsInside(element)
}

const positionedTable = {
  left: number,
  right: number,
  top: number,
  bottom: number,
  width: number,
  height: number,
  child,
}

/** Along an axis without a distance it stands where the stack places its other children. */
function Positioned({ child, element, ...place }: Drawn<typeof positionedTable>) {
  const { point = { x: 0, y: 0 } } = useRooms()
  const { left, right, top, bottom, width, height } = place
  const x = placeBetween(left, right, width)
  const y = placeBetween(top, bottom, height)
  return (
    <Box
      isClear
      element={element}
      className={styles.positioned}
      style={{
        ...shiftTo({ x: x.isFree ? point.x : -1, y: y.isFree ? point.y : -1 }),
        ...(!x.isFree && { left: left ?? 'auto', right }),
        ...(!y.isFree && { top: top ?? 'auto', bottom }),
        width: x.size ?? 'max-content',
        height: y.size,
      }}
      room={{ x: x.room, y: y.room, point: undefined }}
    >
      {child}
    </Box>
  )
}

function placeBetween(start?: number, end?: number, size?: number) {
  const isHeld = start !== undefined && end !== undefined
  const room: Room = isHeld || size !== undefined ? 'tight' : 'open'
  return { room, size: isHeld ? 'auto' : size, isFree: start === undefined && end === undefined }
}

const wrapTable = {
  direction: required(choice('horizontal', 'vertical')),
  alignment: required(choice(...spread)),
  spacing: or(number, 0),
  runAlignment: or(oneOf(...spread), 'start'),
  runSpacing: or(number, 0),
  crossAxisAlignment: required(choice('start', 'end', 'center')),
  ...directions,
  verticalDirection: required(directions.verticalDirection),
  clipBehavior: required(choice('none', 'hardEdge', 'antiAlias', 'antiAliasWithSaveLayer')),
  children,
}

function Wrap({ direction, children, element, ...wrap }: Drawn<typeof wrapTable>) {
  const { x, y } = useLooseRooms()
  const isRow = direction === 'horizontal'
  const { x: room, isWrapped } = useRooms()
  const isLoose = isRow && room === 'loose'
  const fills = useFills(element, isLoose)
  const box = useLongestRun(isLoose && !fills.x, isWrapped)
  const isUp = wrap.verticalDirection === 'up'
  const isLeft = wrap.textDirection === 'rtl'
  const [isBackwards, isTurned] = isRow ? [isLeft, isUp] : [isUp, isLeft]
  const gaps = isRow ? [wrap.runSpacing, wrap.spacing] : [wrap.spacing, wrap.runSpacing]
  return (
    <Box
      isClear
      ref={box}
      element={element}
      className={styles.flex}
      style={{
        flexDirection: `${isRow ? 'row' : 'column'}${isBackwards ? '-reverse' : ''}`,
        flexWrap: isTurned ? 'wrap-reverse' : 'wrap',
        justifyContent: cssNames[wrap.alignment],
        alignContent: cssNames[wrap.runAlignment],
        alignItems: cssNames[wrap.crossAxisAlignment],
        gap: gaps.map((gap) => `${gap}px`).join(' '),
        overflow: wrap.clipBehavior === 'none' ? undefined : 'clip',
      }}
      inside={isRow ? { x, y: 'open' } : { x: 'open', y }}
    >
      {children}
    </Box>
  )
}

/** Makes a wrap no wider than its longest run. CSS leaves one of several as wide as its surroundings. */
function useLongestRun(isNeeded: boolean, isWrapped = false) {
  const box = useRef<HTMLDivElement>(null)
  useLayoutEffect(() => {
    const wrap = box.current
    if (!isNeeded || !wrap?.parentElement) return
    const { justifyContent } = wrap.style
    const shrink = () => {
      Object.assign(wrap.style, { width: '', minWidth: '', justifyContent: 'flex-start' })
      const ends = [...wrap.children].map((child) => child.getBoundingClientRect().right)
      const width = Math.max(0, ...ends) - wrap.getBoundingClientRect().left
      Object.assign(wrap.style, { width: `${width}px`, minWidth: isWrapped ? '100%' : '', justifyContent })
    }
    const observer = new ResizeObserver(shrink)
    observer.observe(wrap.parentElement)
    return () => observer.disconnect()
  })
  return box
}

function wrapFills({ direction }: Drawn<typeof wrapTable>, element: MiniAppElementHolder) {
  const { x, y } = fillsInside(element)
  return direction === 'horizontal' ? { x, y: false } : { x: false, y }
}

const cssNames = {
  start: 'flex-start',
  end: 'flex-end',
  center: 'center',
  spaceBetween: 'space-between',
  spaceAround: 'space-around',
  spaceEvenly: 'space-evenly',
  stretch: 'stretch',
  baseline: 'baseline',
} as const

// ---- what catches taps beside the elements inside ----

const overlayTable = { child }

function Overlay({ child, element }: Drawn<typeof overlayTable>) {
  const tapped = () => {
    // As the script has it now.
    const target = toWholeNumber(toMap(element.state.node.attributes)?.onBackgroundTap)
    if (target === undefined) return
    element.store.host.postMessage({ type: 'overlay', message: { event: 'onBackgroundTap', target } })
  }
  return (
    <Box element={element} onClick={tapped}>
      {child}
    </Box>
  )
}

// ---- helpers ----

/** For elements that let their content choose its size. */
function useLooseRooms() {
  const { x, y } = useRooms()
  const loose = (room: Room): Room => (room === 'open' ? 'open' : 'loose')
  return { x: loose(x), y: loose(y) }
}

/** Of the content of a box, which gets the reference. */
function useContentSize(isNeeded: boolean) {
  const box = useRef<HTMLDivElement>(null)
  const [size, setSize] = useState<ResizeObserverSize>()
  useLayoutEffect(() => {
    const content = box.current?.firstElementChild
    if (!isNeeded || !(content instanceof HTMLElement)) return
    const observer = new ResizeObserver(([entry]) => setSize(entry?.borderBoxSize[0]))
    observer.observe(content)
    return () => observer.disconnect()
  }, [isNeeded])
  return [box, size] as const
}

export const layoutElements = {
  padding: kind(paddingTable, Padding),
  opacity: kind(opacityTable, Opacity),
  transform: kind(transformTable, Transform),
  ignore_pointer: kind(ignorePointerTable, IgnorePointer),
  offstage: kind(offstageTable, Offstage, {
    fills: ({ offstage }, element) => (offstage ? nothing : childFills(element)),
  }),
  visibility: kind(visibilityTable, Visibility, {
    fills: ({ visible }, element) => (visible ? childFills(element) : nothing),
  }),
  sized_box: kind(sizedBoxTable, SizedBox, { fills: sizedBoxFills }),
  constrained_box: kind(constrainedBoxTable, ConstrainedBox, { fills: constrainedBoxFills }),
  limited_box: kind(limitedBoxTable, LimitedBox, { needsAttributes: true }),
  align: kind(alignTable, Align, { fills: alignFills }),
  flex: kind(flexTable, Flex, { fills: flexFills }),
  expanded: kind(expandedTable, Expanded),
  flexible: kind(flexibleTable, Flexible),
  stack: kind(stackTable, Stack, { fills: stackFills }),
  positioned: kind(positionedTable, Positioned),
  wrap: kind(wrapTable, Wrap, { fills: wrapFills }),
  overlay: kind(overlayTable, Overlay),
  'bottom-sheet': kind(overlayTable, Overlay),
}
