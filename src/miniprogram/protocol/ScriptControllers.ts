import type { MiniAppFocusNode } from './focusNodes'
import type { MiniAppTabController, TabSettings } from './tabControllers'
import type { MiniAppTextController } from './textControllers'

/**
 * The objects that the script controls by messages, and that elements show. Objects and elements each have a number,
 * their `hashCode`. With these numbers, the script links elements to an object.
 */
export class ScriptControllers {
  readonly focusNodes = new LinkedObjects<MiniAppFocusNode>()
  readonly texts = new LinkedObjects<MiniAppTextController>()
  readonly tabs = new LinkedObjects<MiniAppTabController>()
  readonly tabSettings = new Map<number, TabSettings>()
  /** The drawers of the pages that are drawn. */
  readonly drawers = new Map<number, Drawers>()
  /** The scroll views that are drawn. */
  readonly scrolls = new Map<number, ScrollCommands>()
}

export class LinkedObjects<Type> {
  readonly objects = new Map<number, Type>()
  /** The `hashCode` of the linked object, by the `hashCode` of the element. */
  readonly #links = new Map<number, number>()
  readonly #listeners = new Set<() => void>()

  add(hashCode: number, object: Type) {
    this.objects.set(hashCode, object)
    this.#changed()
  }

  link(element: number, hashCode: number) {
    this.#links.set(element, hashCode)
    this.#changed()
  }

  linkOf(element: number | null) {
    return element === null ? undefined : this.#links.get(element)
  }

  of(element: number | null) {
    const linked = this.linkOf(element)
    return linked === undefined ? undefined : this.objects.get(linked)
  }

  /** Calls the listener when an object is added or linked. This is needed because elements may be drawn earlier. */
  subscribe = (listener: () => void) => {
    this.#listeners.add(listener)
    return () => void this.#listeners.delete(listener)
  }

  #changed() {
    for (const listener of [...this.#listeners]) listener()
  }
}

export interface Drawers {
  open(side: 'start' | 'end'): void
  close(side: 'start' | 'end'): void
}

export interface ScrollCommands {
  jumpTo(offset: number): void
  animateTo(offset: number, duration: number, easing: (part: number) => number): void
}
