import type { ReactNode } from 'react'
import { Logger } from '../../platform/Logger'
import type { MiniAppElementHolder } from '../host/MiniAppElementStore'
import { isMap, strictList, strictMap, Unreadable } from '../values/readers'
import { ElementView } from './ElementView'
import { type ElementReader, type ElementTable, type ElementValues, readTable } from './kinds'

/** Readers for the elements inside an element. The readers for other values are in `values/`. */

/** Returns the only child. If there are several, returns an empty box. */
export const child: ElementReader<ReactNode> = (_attributes, _key, { state: { node, children } }) => {
  const [first, ...others] = children ?? []
  if (others.length === 0) return first && drawn(first)
  Logger.info('MiniApp', `${node.name}: Only one child may stand in it`)
  return <div />
}

export const children: ElementReader<readonly ReactNode[]> = (_attributes, _key, { state }) =>
  state.children?.map(drawn) ?? []

/** Returns the children before they are drawn, for long lists that draw only some of them. */
export const holders: ElementReader<readonly MiniAppElementHolder[]> = (_attributes, _key, { state }) =>
  state.children ?? []

/** Draws the element that an attribute describes. Undefined if the attribute isn't a map. */
export const part: ElementReader<ReactNode> = (attributes, key, element) => {
  const json = attributes?.[key]
  return isMap(json) ? drawn(element.store.partOf(element, json)) : undefined
}

/** Draws the elements that an attribute lists. */
export const parts: ElementReader<readonly ReactNode[] | undefined> = (attributes, key, element) =>
  strictList(attributes, key)?.map((json) => drawn(element.store.partOf(element, json)))

/** Refuses an element without this part: `child: needed(child)`. */
export const needed =
  (reader: ElementReader<ReactNode>): ElementReader<ReactNode> =>
  (attributes, key, element) => {
    const node = reader(attributes, key, element)
    if (node === undefined) throw new Unreadable(`${key} is missing`)
    return node
  }

/** Like `part`, but refuses an attribute that isn't a map. */
export const strictPart: ElementReader<ReactNode> = (attributes, key, element) => {
  strictMap(attributes, key)
  return part(attributes, key, element)
}

/** Reads a map with a table of its own, which may also contain elements. */
export const partsIn =
  <Table extends ElementTable>(table: Table): ElementReader<ElementValues<Table> | undefined> =>
  (attributes, key, element) => {
    const map = strictMap(attributes, key)
    return map && readTable(table, map, element)
  }

const drawn = (element: MiniAppElementHolder) => <ElementView key={element.key} element={element} />
