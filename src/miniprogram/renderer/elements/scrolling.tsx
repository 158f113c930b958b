import { useRef } from 'react'
import { insets } from '../../values/lengths'
import { choice, flag, number, or, required, strictText, text, whole } from '../../values/readers'
import { scrollPhysics, scrollPhysicsFromName } from '../../values/scrolling'
import { RoomContext, useRooms } from '../Box'
import { ElementView } from '../ElementView'
import { child, holders } from '../elementReaders'
import { type Drawn, kind } from '../kinds'
import { NearRows } from '../NearRows'
import { ScrollBox } from '../ScrollBox'

const scrollViewTable = {
  scrollDirection: strictText,
  reverse: or(flag, false),
  padding: insets,
  physics: scrollPhysics,
  dragStartBehavior: text,
  clipBehavior: text,
  restorationId: text,
  onScroll: whole,
  isRoot: or(flag, false),
  child,
}

function SingleChildScrollView({ onScroll, child, element, ...view }: Drawn<typeof scrollViewTable>) {
  const isHorizontal = view.scrollDirection === 'Axis.horizontal'
  // Events contain the first number that the script has sent as `onScroll`. Scripts expect this even if they send
  // another number later.
  const target = useRef(onScroll)
  const tell = (scroller: HTMLElement) => {
    target.current ??= onScroll
    const { scrollLeft, scrollTop, clientWidth, clientHeight, scrollWidth, scrollHeight } = scroller
    element.store.host.postMessage({
      type: 'scroll_view',
      message: {
        event: 'onScroll',
        target: target.current,
        scrollLeft: isHorizontal ? Math.abs(scrollLeft) : 0,
        scrollTop: isHorizontal ? 0 : Math.abs(scrollTop),
        viewportDimension: isHorizontal ? clientWidth : clientHeight,
        scrollHeight: isHorizontal ? scrollWidth : scrollHeight,
      },
    })
  }
  if (child === undefined) return <div />
  return (
    <ScrollBox
      element={element}
      isHorizontal={isHorizontal}
      isReverse={view.reverse}
      padding={view.padding}
      physics={view.physics}
      onScroll={onScroll === undefined ? undefined : tell}
    >
      {child}
    </ScrollBox>
  )
}

const listViewTable = {
  scrollDirection: or(choice('horizontal', 'vertical'), 'vertical'),
  reverse: or(flag, false),
  shrinkWrap: or(flag, false),
  primary: flag,
  padding: insets,
  physics: scrollPhysicsFromName,
  itemExtent: number,
  cacheExtent: number,
  semanticChildCount: whole,
  dragStartBehavior: required(choice('down', 'start')),
  keyboardDismissBehavior: or(choice('manual', 'onDrag'), 'manual'),
  restorationId: text,
  clipBehavior: text,
  rows: holders,
}

function ListView({ rows, itemExtent, element, ...list }: Drawn<typeof listViewTable>) {
  const { y } = useRooms()
  const isHorizontal = list.scrollDirection === 'horizontal'
  return (
    <ScrollBox
      element={element}
      isHorizontal={isHorizontal}
      isReverse={list.reverse}
      isList
      isShort={list.shrinkWrap}
      closesKeyboard={list.keyboardDismissBehavior === 'onDrag'}
      padding={list.padding}
      physics={list.physics}
    >
      <NearRows
        rows={rows}
        isAlone={y !== 'open'}
        rowStyle={{ [isHorizontal ? 'width' : 'height']: itemExtent }}
      >
        {(row) =>
          itemExtent === undefined ? (
            <ElementView element={row} />
          ) : (
            <RoomContext value={{ x: 'tight', y: 'tight' }}>
              <ElementView element={row} />
            </RoomContext>
          )
        }
      </NearRows>
    </ScrollBox>
  )
}

export const scrollElements = {
  single_child_scroll_view: kind(scrollViewTable, SingleChildScrollView, {
    needsAttributes: true,
  }),
  list_view: kind(listViewTable, ListView, { isList: true }),
}
