import { useLayoutEffect, useRef, useState } from 'react'
import type { MiniAppElementHolder } from '../../host/MiniAppElementStore'
import { alignment } from '../../values/alignments'
import { insets, paddingOf } from '../../values/lengths'
import {
  choice,
  flag,
  number,
  oneOf,
  or,
  required,
  strictMap,
  text,
  toMap,
  toNumber,
  toWholeNumber,
  whole,
} from '../../values/readers'
import { Box, type Room, useRooms } from '../Box'
import { child, children } from '../elementReaders'
import { type Drawn, type Fills, kind } from '../kinds'
import { placeAt } from '../placeAt'
import { fillsOf } from '../readElement'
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

const Offstage = ({ offstage, child, element }: Drawn<typeof offstageTable>) => (
  <Box isClear element={element} className={offstage ? styles.offstage : ''} inert={offstage}>
    {child}
  </Box>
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

function sizedBoxFills(
  { width, height }: Drawn<typeof sizedBoxTable>,
  { state }: MiniAppElementHolder,
): Fills {
  const [only] = state.children ?? []
  const inside = only ? fillsOf(only) : { x: false, y: false }
  const fills = (size: number | undefined, child: boolean) =>
    size === undefined ? child : !Number.isFinite(size)
  return { x: fills(width, inside.x), y: fills(height, inside.y) }
}

const constrainedBoxTable = { constraints: required(strictMap), child }

const ConstrainedBox = ({ constraints, child, element }: Drawn<typeof constrainedBoxTable>) => {
  const { x, y } = useRooms()
  const limit = (room: Room, key: string) => (room === 'tight' ? undefined : toNumber(constraints[key]))
  return (
    <Box
      isClear
      element={element}
      style={{
        minWidth: limit(x, 'minWidth'),
        maxWidth: limit(x, 'maxWidth'),
        minHeight: limit(y, 'minHeight'),
        maxHeight: limit(y, 'maxHeight'),
      }}
    >
      {child}
    </Box>
  )
}

const limitedBoxTable = { maxWidth: number, maxHeight: number, child }

const LimitedBox = ({ maxWidth, maxHeight, child, element }: Drawn<typeof limitedBoxTable>) => {
  const { x, y } = useRooms()
  return (
    <Box
      isClear
      element={element}
      style={{
        ...(x === 'open' && { maxWidth }),
        ...(y === 'open' && { maxHeight }),
      }}
    >
      {child}
    </Box>
  )
}

const alignTable = { alignment, widthFactor: number, heightFactor: number, child }

/** With a factor it is that many times as large as its content. */
const Align = ({ alignment, widthFactor, heightFactor, child, element }: Drawn<typeof alignTable>) => {
  const [box, size] = useContentSize(`${widthFactor ?? 1}${heightFactor ?? 1}` !== '11')
  return (
    <Box
      isClear
      ref={box}
      element={element}
      width={size && widthFactor !== undefined ? size.width * widthFactor : undefined}
      height={size && heightFactor !== undefined ? size.height * heightFactor : undefined}
      inside={useLooseRooms()}
      {...placeAt(alignment)}
    >
      {child}
    </Box>
  )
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

function Flex({ direction, children, element, ...flex }: Drawn<typeof flexTable>) {
  const { x, y } = useRooms()
  const isRow = direction === 'horizontal'
  const across = isRow ? y : x
  const acrossInside = across === 'open' ? 'open' : flex.crossAxisAlignment === 'stretch' ? 'tight' : 'loose'
  const isReverse = !isRow && flex.verticalDirection === 'up'
  return (
    <Box
      isClear
      element={element}
      className={styles.flex}
      style={{
        flexDirection: `${isRow ? 'row' : 'column'}${isReverse ? '-reverse' : ''}`,
        justifyContent: cssNames[flex.mainAxisAlignment],
        alignItems: cssNames[flex.crossAxisAlignment],
        direction: flex.textDirection,
      }}
      inside={
        isRow ? { x: 'open', y: acrossInside, flow: 'row' } : { x: acrossInside, y: 'open', flow: 'column' }
      }
    >
      {children}
    </Box>
  )
}

function flexFills(
  { direction, mainAxisSize, crossAxisAlignment }: Drawn<typeof flexTable>,
  element: MiniAppElementHolder,
) {
  const along = mainAxisSize === 'max'
  const across = (axis: keyof Fills) => crossAxisAlignment === 'stretch' || fillsInside(element)[axis]
  return direction === 'horizontal' ? { x: along, y: across('y') } : { x: across('x'), y: along }
}

/** Whether any of its children does. Each is asked once for both: it asks its own. */
function fillsInside({ state }: MiniAppElementHolder): Fills {
  const all = state.children?.map(fillsOf) ?? []
  return { x: all.some(({ x }) => x), y: all.some(({ y }) => y) }
}

const expandedTable = { flex: or(whole, 1), child }
const flexibleTable = { ...expandedTable, fit: required(choice('tight', 'loose')) }

const Expanded = (expanded: Drawn<typeof expandedTable>) => <Flexible {...expanded} fit="tight" />

/** Takes a share of the row or column around it. */
function Flexible({ flex, fit, child, element }: Drawn<typeof flexibleTable>) {
  const { flow } = useRooms()
  const room: Room = fit
  return (
    <Box
      isClear
      element={element}
      room={flow === 'row' ? { x: room } : { y: room }}
      style={{ flex: fit === 'tight' ? `${flex} 1 0px` : '0 1 auto' }}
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

function Stack({ fit, alignment, textDirection, children, element }: Drawn<typeof stackTable>) {
  const loose = useLooseRooms()
  const inside = { loose, expand: { x: 'tight', y: 'tight' }, passthrough: undefined } as const
  const place = fit === 'loose' ? placeAt(alignment) : undefined
  return (
    <Box
      isClear
      element={element}
      className={`${styles.stack} ${place?.className ?? ''}`}
      style={{ ...place?.style, direction: textDirection }}
      inside={inside[fit]}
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

function Positioned({ child, element, ...place }: Drawn<typeof positionedTable>) {
  const { left, right, top, bottom, width, height } = place
  const roomOf = (start?: number, end?: number, size?: number): Room =>
    (start !== undefined && end !== undefined) || size !== undefined ? 'tight' : 'open'
  return (
    <Box
      isClear
      element={element}
      className={styles.positioned}
      style={place}
      room={{ x: roomOf(left, right, width), y: roomOf(top, bottom, height) }}
    >
      {child}
    </Box>
  )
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
  const isRow = direction === 'horizontal'
  const isUp = wrap.verticalDirection === 'up'
  const gaps = isRow ? [wrap.runSpacing, wrap.spacing] : [wrap.spacing, wrap.runSpacing]
  return (
    <Box
      isClear
      element={element}
      className={styles.flex}
      style={{
        flexDirection: isRow ? 'row' : isUp ? 'column-reverse' : 'column',
        flexWrap: isRow && isUp ? 'wrap-reverse' : 'wrap',
        justifyContent: cssNames[wrap.alignment],
        alignContent: cssNames[wrap.runAlignment],
        alignItems: cssNames[wrap.crossAxisAlignment],
        gap: gaps.map((gap) => `${gap}px`).join(' '),
        direction: wrap.textDirection,
        overflow: wrap.clipBehavior === 'none' ? undefined : 'clip',
      }}
      inside={isRow ? { x: 'loose', y: 'open' } : { x: 'open', y: 'loose' }}
    >
      {children}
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
  const [size, setSize] = useState<{ width: number; height: number }>()
  useLayoutEffect(() => {
    const content = box.current?.firstElementChild
    if (!isNeeded || !(content instanceof HTMLElement)) return
    const observer = new ResizeObserver(() =>
      setSize({ width: content.offsetWidth, height: content.offsetHeight }),
    )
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
  offstage: kind(offstageTable, Offstage, { fills: () => ({ x: false, y: false }) }),
  visibility: kind(visibilityTable, Visibility),
  sized_box: kind(sizedBoxTable, SizedBox, { fills: sizedBoxFills }),
  constrained_box: kind(constrainedBoxTable, ConstrainedBox),
  limited_box: kind(limitedBoxTable, LimitedBox, { needsAttributes: true }),
  align: kind(alignTable, Align, {
    fills: ({ widthFactor, heightFactor }) => ({
      x: widthFactor === undefined,
      y: heightFactor === undefined,
    }),
  }),
  flex: kind(flexTable, Flex, { fills: flexFills }),
  expanded: kind(expandedTable, Expanded),
  flexible: kind(flexibleTable, Flexible),
  stack: kind(stackTable, Stack, { fills: stackFills }),
  positioned: kind(positionedTable, Positioned),
  wrap: kind(wrapTable, Wrap),
  overlay: kind(overlayTable, Overlay),
  'bottom-sheet': kind(overlayTable, Overlay),
}
