import { Logger } from '../../platform/Logger'
import type { ElementState, MiniAppElementHolder } from '../host/MiniAppElementStore'
import { toMap, Unreadable } from '../values/readers'
import { type ElementKind, kindOf, readTable } from './kinds'

/** Returns the kind of an element and its values, which are read once for each change. Null if they can't be read. */
export function readElement(element: MiniAppElementHolder, state = element.state): ReadElement | null {
  const isTooDeep = liesTooDeep(element)
  const known = readStates.get(state)
  // The element may be at another depth now, because the elements around it have changed.
  if (known?.isTooDeep === isTooDeep) return known.read
  const kind = kindOf(state)
  const read = kind ? tryToRead(kind, element, isTooDeep) : null
  if (!kind) Logger.info('MiniApp', `${state.node.name}: There is no such element`)
  readStates.set(state, { isTooDeep, read })
  return read
}

interface ReadElement {
  readonly kind: ElementKind
  readonly values: Readonly<Record<string, unknown>>
}

const readStates = new WeakMap<ElementState, { isTooDeep: boolean; read: ReadElement | null }>()

/**
 * How deep elements and lists may be nested. If they were nested much deeper, the browser couldn't even draw the
 * application.
 */
const most = { elements: 200, lists: 50 }

function liesTooDeep(element: MiniAppElementHolder) {
  let elements = 0
  let lists = 0
  for (let around = element; around.parent; around = around.parent) {
    elements++
    if (kindOf(around.state)?.options.isList) lists++
    if (elements > most.elements || lists > most.lists) return true
  }
  return false
}

function tryToRead(kind: ElementKind, element: MiniAppElementHolder, isTooDeep: boolean): ReadElement | null {
  const attributes = toMap(element.state.node.attributes)
  if (kind.options.needsAttributes && !attributes) return null
  try {
    if (isTooDeep)
      throw new Unreadable(`It lies deeper than ${most.elements} elements or ${most.lists} lists`)
    return { kind, values: readTable(kind.table, attributes, element) }
  } catch (error) {
    if (!(error instanceof Unreadable)) throw error
    Logger.info('MiniApp', `${element.state.node.name}: ${error.message}`)
    return null
  }
}
