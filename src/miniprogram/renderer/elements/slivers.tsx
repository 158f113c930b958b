import { type ReactNode, useLayoutEffect, useRef, useState, useSyncExternalStore } from 'react'
import type { MiniAppElementHolder } from '../../host/MiniAppElementStore'
import { type GridLayout, gridLayout, strictGridLayout } from '../../values/grids'
import { insets, readNodeSize } from '../../values/lengths'
import {
  choice,
  flag,
  mapOf,
  number,
  or,
  required,
  strictDecimal,
  strictFlag,
  strictText,
  strictWhole,
  text,
  whole,
} from '../../values/readers'
import { scrollPhysicsFromName } from '../../values/scrolling'
import { Box, type BoxStyle, RoomContext, useRooms } from '../Box'
import { ElementView } from '../ElementView'
import { child, holders } from '../elementReaders'
import { type Drawn, kind } from '../kinds'
import { NearRows } from '../NearRows'
import { readElement } from '../readElement'
import { ScrollBox } from '../ScrollBox'
import styles from './slivers.module.css'

// ---- the scroll view around slivers: lists, grids and headers that scroll together ----

const scrollViewTable = {
  scrollDirection: required(choice('horizontal', 'vertical')),
  reverse: required(strictFlag),
  primary: strictFlag,
  physics: scrollPhysicsFromName,
  shrinkWrap: required(strictFlag),
  anchor: or(number, 0),
  cacheExtent: strictDecimal,
  semanticChildCount: strictWhole,
  dragStartBehavior: required(choice('down', 'start')),
  keyboardDismissBehavior: choice('manual', 'onDrag'),
  restorationId: strictText,
  clipBehavior: strictText,
  slivers: holders,
}

function CustomScrollView({ element, slivers, ...view }: Drawn<typeof scrollViewTable>) {
  const isHorizontal = view.scrollDirection === 'horizontal'
  // Each pinned header stays below the pinned headers before it.
  const tops = useSyncExternalStore(element.subscribe, () => pinnedAbove(element).join()).split(',')
  return (
    <ScrollBox
      element={element}
      isHorizontal={isHorizontal}
      isReverse={view.reverse}
      isList
      isShort={view.shrinkWrap}
      physics={view.physics}
      closesKeyboard={view.keyboardDismissBehavior === 'onDrag'}
    >
      {view.anchor > 0 && (
        <div style={{ [isHorizontal ? 'width' : 'height']: `${Math.min(1, view.anchor) * 100}%` }} />
      )}
      <div
        className={styles.slivers}
        data-across={isHorizontal || undefined}
        data-reverse={view.reverse || undefined}
      >
        {slivers.map((sliver, index) => (
          <div
            key={sliver.key}
            className={styles.sliver}
            style={{ '--pinned-at': `${tops[index]}px` } as BoxStyle}
          >
            <ElementView element={sliver} />
          </div>
        ))}
      </div>
    </ScrollBox>
  )
}

/** Returns for each sliver how much of the view the pinned headers before it take. */
function pinnedAbove({ state }: MiniAppElementHolder) {
  let above = 0
  return (
    state.children?.map((sliver) => {
      const top = above
      const isPinned = sliver.state.node.name === headerName && readElement(sliver)?.values.pinned
      if (isPinned) above += headerHeight(sliver)
      return top
    }) ?? []
  )
}

const headerName = 'sliver_persistent_header'

const headerTable = { pinned: or(flag, false), child }

/** Returns the height that the script has given to the only child. */
function headerHeight({ state: { children } }: MiniAppElementHolder) {
  const [only, ...others] = children ?? []
  return only && others.length === 0 ? readNodeSize(only.state.node).height : 0
}

function PersistentHeader({ element, pinned, child }: Drawn<typeof headerTable>) {
  const height = headerHeight(element)
  const isHorizontal = useRooms().x === 'open'
  return (
    <Box className={pinned ? styles.pinned : undefined} {...(isHorizontal ? { width: height } : { height })}>
      {child}
    </Box>
  )
}

// ---- lists and grids ----

const listOptions = {
  addAutomaticKeepAlives: or(strictFlag, true),
  addRepaintBoundaries: or(strictFlag, true),
  addSemanticIndexes: or(strictFlag, true),
  semanticIndexOffset: or(strictWhole, 0),
}

const listTable = { ...listOptions, rows: holders }

const SliverList = ({ element, rows }: Drawn<typeof listTable>) => (
  <Line element={element}>
    <NearRows rows={rows}>{(row) => <ElementView element={row} />}</NearRows>
  </Line>
)

/** Lays out its content in the direction in which the view scrolls. */
function Line({ children }: { element: MiniAppElementHolder; children: ReactNode }) {
  const isHorizontal = useRooms().x === 'open'
  return <Box className={isHorizontal ? styles.line : undefined}>{children}</Box>
}

const sliverGridTable = {
  gridDelegate: strictGridLayout,
  delegate: required(mapOf(listOptions)),
  cells: holders,
}

const SliverGrid = ({ element, gridDelegate, cells }: Drawn<typeof sliverGridTable>) => (
  <Line element={element}>
    <Cells layout={gridDelegate} cells={cells} element={element} />
  </Line>
)

const gridViewTable = {
  gridDelegate: gridLayout,
  padding: insets,
  scrollDirection: or(choice('horizontal', 'vertical'), 'vertical'),
  physics: scrollPhysicsFromName,
  shrinkWrap: or(flag, false),
  reverse: or(flag, false),
  primary: flag,
  cacheExtent: number,
  semanticChildCount: whole,
  dragStartBehavior: required(choice('down', 'start')),
  keyboardDismissBehavior: choice('manual', 'onDrag'),
  restorationId: text,
  clipBehavior: strictText,
  cells: holders,
}

const GridView = ({ element, gridDelegate, cells, ...view }: Drawn<typeof gridViewTable>) => (
  <ScrollBox
    element={element}
    isHorizontal={view.scrollDirection === 'horizontal'}
    isReverse={view.reverse}
    isList
    isShort={view.shrinkWrap}
    padding={view.padding}
    physics={view.physics}
    closesKeyboard={view.keyboardDismissBehavior === 'onDrag'}
  >
    <Cells layout={gridDelegate} cells={cells} element={element} />
  </ScrollBox>
)

function Cells({ layout, cells, element }: CellsProps) {
  const isHorizontal = useRooms().x === 'open'
  const place = useRef<HTMLDivElement>(null)
  const [room, setRoom] = useState(element.store.host.stage.viewport.width)
  const { extent, count = 1, mainAxisSpacing, crossAxisSpacing, childAspectRatio } = layout
  useLayoutEffect(() => {
    const view = place.current?.parentElement
    if (!view || extent === undefined) return
    // `contentRect` is the room without padding.
    const sizes = new ResizeObserver(([entry]) => {
      const { width = 0, height = 0 } = entry?.contentRect ?? {}
      setRoom(isHorizontal ? height : width)
    })
    sizes.observe(view)
    return () => sizes.disconnect()
  }, [extent, isHorizontal])
  const across = Math.max(1, extent === undefined ? count : Math.ceil(room / (extent + crossAxisSpacing)))
  const lines = Array.from({ length: Math.ceil(cells.length / across) }, (_, index) => {
    const line = cells.slice(index * across, (index + 1) * across)
    return { key: `${line[0]?.key}`, cells: line, gap: index === 0 ? 0 : mainAxisSpacing }
  })
  const style = {
    '--across': across,
    '--gap': `${crossAxisSpacing}px`,
    '--ratio': isHorizontal ? 1 / childAspectRatio : childAspectRatio,
  }
  return (
    <>
      <div ref={place} hidden />
      <NearRows rows={lines}>
        {({ cells, gap }) => (
          <div
            className={isHorizontal ? styles.standing : styles.lying}
            style={{ ...style, [isHorizontal ? 'marginLeft' : 'marginTop']: gap } as BoxStyle}
          >
            <RoomContext value={{ x: 'tight', y: 'tight' }}>
              {cells.map((cell) => (
                <div key={cell.key} className={styles.cell}>
                  <ElementView element={cell} />
                </div>
              ))}
            </RoomContext>
          </div>
        )}
      </NearRows>
    </>
  )
}

interface CellsProps {
  layout: GridLayout
  cells: readonly MiniAppElementHolder[]
  element: MiniAppElementHolder
}

export const sliverElements = {
  custom_scroll_view: kind(scrollViewTable, CustomScrollView, { needsAttributes: true }),
  [headerName]: kind(headerTable, PersistentHeader),
  sliver_list: kind(listTable, SliverList, { needsAttributes: true, isList: true }),
  sliver_grid: kind(sliverGridTable, SliverGrid, { needsAttributes: true, isList: true }),
  grid_view: kind(gridViewTable, GridView, { needsAttributes: true, isList: true }),
}
