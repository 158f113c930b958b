import { createContext, useContext, useLayoutEffect, useRef, useState, useSyncExternalStore } from 'react'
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
  whole,
} from '../../values/readers'
import { Box, loosened, type Room, type Rooms, useRooms } from '../Box'
import { child, children } from '../elementReaders'
import { type Drawn, kind } from '../kinds'
import { readElement } from '../readElement'
import { useTightWidth } from '../useTightWidth'
import styles from './layout.module.css'

// ---- elements around one child ----

const paddingTable = { padding: insets, child }

const Padding = ({ padding, child }: Drawn<typeof paddingTable>) => (
  <Box passesTaps style={{ padding: paddingOf(padding) }}>
    {child}
  </Box>
)

const opacityTable = { opacity: or(number, 1), child }

const Opacity = ({ opacity, child }: Drawn<typeof opacityTable>) => (
  <Box passesTaps style={{ opacity }}>
    {child}
  </Box>
)

const transformTable = { transform: text, child }

/** Transforms the child about its middle, as CSS does. */
const Transform = ({ transform, child }: Drawn<typeof transformTable>) => (
  <Box passesTaps style={{ transform: parseMatrixText(transform) }}>
    {child}
  </Box>
)

/**
 * Reads a text such as "matrix(1, 0, 0, 1, 10, 20)". If a part isn't a number, the default takes its place: 1 for the
 * first and fourth part, 0 for the others.
 */
export function parseMatrixText(text = '') {
  const parts = text.replaceAll(/matrix\(|\)/g, '').split(',')
  if (parts.length !== 6) return undefined
  return `matrix(${parts.map((part, index) => toNumber(part) ?? Number(index === 0 || index === 3)).join(', ')})`
}

const ignorePointerTable = { ignoring: or(flag, true), child }

const IgnorePointer = ({ ignoring, child }: Drawn<typeof ignorePointerTable>) => (
  <Box passesTaps className={ignoring ? styles.untouchable : ''}>
    {child}
  </Box>
)

const offstageTable = { offstage: or(flag, true), child }

/** A hidden child keeps its state. An empty `div` stands in its place, without any size. */
const Offstage = ({ offstage, child }: Drawn<typeof offstageTable>) => (
  <>
    <Box passesTaps className={offstage ? styles.offstage : ''} inert={offstage}>
      {child}
    </Box>
    {offstage && <div />}
  </>
)

const visibilityTable = { visible: or(flag, false), child }

const Visibility = ({ visible, child }: Drawn<typeof visibilityTable>) =>
  visible ? <Box passesTaps>{child}</Box> : <div />

const sizedBoxTable = { width: number, height: number, child }

const SizedBox = ({ width, height, child }: Drawn<typeof sizedBoxTable>) => (
  <Box passesTaps width={width} height={height}>
    {child}
  </Box>
)

const limitsTable = { minWidth: number, maxWidth: number, minHeight: number, maxHeight: number }
const constrainedBoxTable = { constraints: required(mapOf(limitsTable)), child }

const ConstrainedBox = ({ constraints, child }: Drawn<typeof constrainedBoxTable>) => (
  <Box passesTaps limits={constraints}>
    {child}
  </Box>
)

const limitedBoxTable = { maxWidth: number, maxHeight: number, child }

/** Each limit counts only if nothing around the element limits the child in this direction. */
function LimitedBox({ maxWidth, maxHeight, child }: Drawn<typeof limitedBoxTable>) {
  const { x, y } = useRooms()
  const limits = {
    maxWidth: x === 'open' ? maxWidth : undefined,
    maxHeight: y === 'open' ? maxHeight : undefined,
  }
  return (
    <Box passesTaps limits={limits}>
      {child}
    </Box>
  )
}

const alignTable = { alignment, widthFactor: number, heightFactor: number, child }

/** With a factor, the box is that many times as large as its content. Without one, it takes all the room. */
const Align = ({ alignment, widthFactor, heightFactor, child }: Drawn<typeof alignTable>) => {
  const [box, size] = useContentSize(`${widthFactor ?? 1}${heightFactor ?? 1}` !== '11')
  const times = (size?: number, factor?: number) => {
    if (factor === undefined) return Number.POSITIVE_INFINITY
    return size === undefined || factor === 1 ? undefined : size * factor
  }
  return (
    <Box
      passesTaps
      ref={box}
      width={times(size?.inlineSize, widthFactor)}
      height={times(size?.blockSize, heightFactor)}
      at={alignment}
      inside={loosened(useRooms())}
    >
      {child}
    </Box>
  )
}

// ---- elements around several children ----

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
  const length = shares > 0 || flex.mainAxisSize === 'max' ? Number.POSITIVE_INFINITY : undefined
  const breadth = isStretched ? Number.POSITIVE_INFINITY : undefined
  return (
    <Box
      passesTaps
      width={isRow ? length : breadth}
      height={isRow ? breadth : length}
      inside={{
        ...loosened(rooms),
        [along]: 'open',
        ...(isStretched && { [across]: 'tight' }),
      }}
    >
      <div
        className={styles.flex}
        style={{
          flexDirection: `${isRow ? 'row' : 'column'}${isBackwards ? '-reverse' : ''}`,
          justifyContent: cssNames[flex.mainAxisAlignment],
          alignItems: cssNames[(isMirrored && opposites[flex.crossAxisAlignment]) || flex.crossAxisAlignment],
        }}
      >
        <Flow value={{ axis: along, shares }}>{children}</Flow>
      </div>
    </Box>
  )
}

/**
 * Tells children that share the free space in which direction the row or column runs, and how many shares there are.
 */
const Flow = createContext<{ axis: 'x' | 'y'; shares: number }>({ axis: 'x', shares: 1 })

const opposites: Readonly<Partial<Record<string, 'start' | 'end'>>> = { start: 'end', end: 'start' }

/** Returns into how many shares the free space is divided. 0 if the row or column is only as long as its content. */
function sharesIn({ mainAxisSize }: { mainAxisSize: string }, { state }: MiniAppElementHolder) {
  const sharing = state.children?.filter(isSharing) ?? []
  if (mainAxisSize === 'min' && sharing.every(isLoose)) return 0
  return sharing.reduce((sum, child) => sum + Number(readElement(child)?.values.flex ?? 0), 0)
}

const isSharing = ({ state }: MiniAppElementHolder) => /^(expanded|flexible)$/.test(`${state.node.name}`)
const isLoose = (child: MiniAppElementHolder) => readElement(child)?.values.fit === 'loose'

const expandedTable = { flex: or(whole, 1), child }
const flexibleTable = { ...expandedTable, fit: required(choice('tight', 'loose')) }

const Expanded = (expanded: Drawn<typeof expandedTable>) => <Flexible {...expanded} fit="tight" />

/**
 * Takes a share of the free space in the row or column around it. If a loose child needs less than its share, the rest
 * stays empty.
 */
function Flexible({ flex, fit, child }: Drawn<typeof flexibleTable>) {
  const { axis, shares } = useContext(Flow)
  // If the parts add up to 1, CSS doesn't give the unused rest to other children.
  const part = shares > 0 ? flex / shares : flex
  return (
    <Box
      passesTaps
      room={{ [axis]: fit }}
      style={{
        // With "0px", a column that measures its content would find no height here. With a percentage, it finds the
        // height of the child.
        flex: `${part} 1 0%`,
        ...(fit === 'loose' && { [axis === 'x' ? 'maxWidth' : 'maxHeight']: 'max-content' }),
      }}
    >
      {child}
    </Box>
  )
}

const stackTable = {
  fit: required(choice('loose', 'expand', 'passthrough')),
  alignment,
  textDirection: choice('rtl', 'ltr'),
  /** Whether all children are positioned, so that none of them tells how large the stack must be. */
  isFree: (_attributes: unknown, _key: string, { state }: MiniAppElementHolder) =>
    (state.children ?? []).every(({ state }) => state.node.name === 'positioned'),
  children,
}

function Stack({ fit, isFree, alignment, children }: Drawn<typeof stackTable>) {
  const { x, y } = useRooms()
  const size = fit === 'expand' || isFree ? Number.POSITIVE_INFINITY : undefined
  const rooms: Record<typeof fit, Rooms | undefined> = {
    loose: undefined,
    expand: { x: 'tight', y: 'tight' },
    passthrough: { x, y },
  }
  return (
    <Box passesTaps className={styles.stack} width={size} height={size} at={alignment} inside={rooms[fit]}>
      {children}
    </Box>
  )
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

/**
 * Places the child of a stack at these distances from the edges. With neither `left` nor `right`, the alignment of the
 * stack decides about the horizontal place. With neither `top` nor `bottom`, it decides about the vertical one.
 */
function Positioned({ child, element, ...place }: Drawn<typeof positionedTable>) {
  const { left, right, top, bottom, width, height } = place
  const x = placeBetween(left, right, width)
  const y = placeBetween(top, bottom, height)
  return (
    <Box
      passesTaps
      className={styles.positioned}
      style={{
        ...(!x.isFree && { left: left ?? 'auto', right, '--place-x': '0px' }),
        ...(!y.isFree && { top: top ?? 'auto', bottom, '--place-y': '0px' }),
        width: x.size ?? 'max-content',
        height: y.size,
      }}
      room={{ x: x.room, y: y.room }}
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
  const rooms = useRooms()
  const isRow = direction === 'horizontal'
  const lines = useTightWidth<HTMLDivElement>(isRow)
  const isUp = wrap.verticalDirection === 'up'
  const isLeft = wrap.textDirection === 'rtl'
  const [isBackwards, isTurned] = isRow ? [isLeft, isUp] : [isUp, isLeft]
  const gaps = isRow ? [wrap.runSpacing, wrap.spacing] : [wrap.spacing, wrap.runSpacing]
  return (
    <Box passesTaps inside={{ ...loosened(rooms), [isRow ? 'y' : 'x']: 'open' }}>
      <div
        ref={lines}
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
      >
        {children}
      </div>
    </Box>
  )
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

// ---- an element that tells the script about taps ----

const overlayTable = { child }

function Overlay({ child, element }: Drawn<typeof overlayTable>) {
  const tapped = () => {
    // Reads `onBackgroundTap` at each tap, because the script may have changed it.
    const target = toWholeNumber(toMap(element.state.node.attributes)?.onBackgroundTap)
    if (target === undefined) return
    element.store.host.postMessage({ type: 'overlay', message: { event: 'onBackgroundTap', target } })
  }
  return <Box onClick={tapped}>{child}</Box>
}

// ---- helpers ----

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
  offstage: kind(offstageTable, Offstage),
  visibility: kind(visibilityTable, Visibility),
  sized_box: kind(sizedBoxTable, SizedBox),
  constrained_box: kind(constrainedBoxTable, ConstrainedBox),
  limited_box: kind(limitedBoxTable, LimitedBox, { needsAttributes: true }),
  align: kind(alignTable, Align),
  flex: kind(flexTable, Flex),
  expanded: kind(expandedTable, Expanded),
  flexible: kind(flexibleTable, Flexible),
  stack: kind(stackTable, Stack),
  positioned: kind(positionedTable, Positioned),
  wrap: kind(wrapTable, Wrap),
  overlay: kind(overlayTable, Overlay),
  'bottom-sheet': kind(overlayTable, Overlay),
}
