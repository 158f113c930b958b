import type { MiniAppFocusNode } from './focusNodes'
import type { MiniAppTabController, TabSettings } from './tabControllers'
import type { MiniAppTextController } from './textControllers'

/**
 * What the script steers by messages, and elements show: each has the number that the script gave it. An element is
 * linked to its own by the element's number.
 */
export class ScriptControllers {
  readonly focusNodes = new LinkedObjects<MiniAppFocusNode>()
  readonly texts = new LinkedObjects<MiniAppTextController>()
  readonly tabs = new LinkedObjects<MiniAppTabController>()
  readonly tabSettings = new Map<number, TabSettings>()
  /** Of the pages that are drawn. */
  readonly drawers = new Map<number, Drawers>()
  /** Of the scroll views that are drawn. */
  readonly scrolls = new Map<number, ScrollCommands>()
}

export class LinkedObjects<Type> {
  readonly objects = new Map<number, Type>()
  /** From an element to the object that it shows. */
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

  /** Hears of what is made or linked: elements may be drawn by then. */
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
