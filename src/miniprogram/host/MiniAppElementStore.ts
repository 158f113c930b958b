import { equal } from '../../models/equality'
import { isMap, type JsonMap } from '../values/readers'
import { type MiniAppHost, newSeqId } from './MiniAppHost'

/**
 * The elements of all pages, drawn or not, by the numbers that the script gave them: a change reaches each of them,
 * also a row far down a list.
 */
export class MiniAppElementStore {
  readonly holders = new Map<number, MiniAppElementHolder>()
  /** Elements that stand inside an attribute, by the node that describes them. */
  readonly #parts = new WeakMap<object, MiniAppElementHolder>()
  #told: Set<() => void> | null = null

  constructor(readonly host: MiniAppHost) {}

  /** A node that was described before keeps its element, so that what is typed or chosen there stays. */
  decode(json: unknown, parent: MiniAppElementHolder | null = null): MiniAppElementHolder {
    const node = isMap(json) ? json : {}
    const { hashCode } = node
    const known = Number.isInteger(hashCode) ? this.holders.get(hashCode as number) : undefined
    const holder =
      known && !isInside(parent, known)
        ? known.replaced(node, parent)
        : new MiniAppElementHolder(this, node, parent)
    if (isMap(json)) this.#parts.set(json, holder)
    return holder
  }

  /** The element that an attribute describes. */
  partOf(parent: MiniAppElementHolder, json: JsonMap) {
    return this.#parts.get(json) ?? this.decode(json, parent)
  }

  /** Each change replaces whole entries of a node; one for an unknown element is left out. */
  applyDiffs(diffs: readonly unknown[]) {
    const told = new Set<() => void>()
    this.#told = told
    try {
      for (const diff of diffs) {
        if (isMap(diff) && Number.isInteger(diff.hashCode))
          this.holders.get(diff.hashCode as number)?.changed(diff)
      }
    } finally {
      this.#told = null
      for (const listener of told) listener()
    }
  }

  /** Whoever hears of many changes of one message hears once. */
  tell(listeners: ReadonlySet<() => void>) {
    for (const listener of [...listeners]) {
      if (this.#told) this.#told.add(listener)
      else listener()
    }
  }

  /** The script no longer needs these. Those that are drawn stay until their page removes them. */
  collect(hashCodes: readonly unknown[]) {
    for (const hashCode of hashCodes) this.holders.delete(hashCode as number)
  }
}

/** One element of a page: its present description, and what outlasts it. */
export class MiniAppElementHolder {
  /** For React: what has no number begins anew with each description. */
  readonly key: string
  readonly hashCode: number | null
  /** Replaced whole with each change. */
  state: ElementState
  /** Counts its own changes and those below it. */
  revision = 0
  /** What the drawn element does when the script calls it. */
  methods: ElementMethods = {}
  #parent: MiniAppElementHolder | null
  readonly #kept = new Map<unknown, unknown>()
  readonly #listeners = new Set<() => void>()

  constructor(
    readonly store: MiniAppElementStore,
    node: JsonMap,
    parent: MiniAppElementHolder | null,
  ) {
    this.key = `mp_${node.hashCode ?? Math.random()}`
    this.hashCode = Number.isInteger(node.hashCode) ? (node.hashCode as number) : null
    this.#parent = parent
    if (this.hashCode !== null) store.holders.set(this.hashCode, this)
    this.state = this.#stateOf(node)
  }

  /** Hears of its own changes and of those below it. */
  subscribe = (listener: () => void) => {
    this.#listeners.add(listener)
    return () => void this.#listeners.delete(listener)
  }

  /** Described anew, with its page or the element around it. */
  replaced(node: JsonMap, parent: MiniAppElementHolder | null) {
    this.#parent = parent
    this.#adopt(this.#stateOf(node))
    return this
  }

  changed({ children, ...diff }: JsonMap) {
    this.#adopt(this.#stateOf({ ...this.state.node, ...diff, children }, this.state))
  }

  /**
   * The one `key` of this element, made on first use: what a person has typed or chosen. It outlasts all changes of the
   * element, and a row that was scrolled away. When the script takes the element out, it goes.
   */
  keep<Kept>(key: unknown, make: () => Kept): Kept {
    if (!this.#kept.has(key)) this.#kept.set(key, make())
    return this.#kept.get(key) as Kept
  }

  /** Tells the script what the person did here. */
  sendEvent(method: string, params?: JsonMap, target = this.hashCode) {
    if (this.hashCode === null) return
    this.store.host.postMessage({
      type: 'platform_view',
      message: { event: 'methodCall', hashCode: target, method, params, seqId: newSeqId() },
    })
  }

  get parent() {
    return this.#parent
  }

  /** The script has taken it out, with all that is in it. */
  leave() {
    this.#kept.clear()
    this.#leaveOthersThan(new Set())
  }

  #leaveOthersThan(present: ReadonlySet<MiniAppElementHolder>) {
    for (const inside of [...(this.state.children ?? []), ...this.state.parts]) {
      // It may stand elsewhere by now.
      if (!present.has(inside) && inside.#parent === this) inside.leave()
    }
  }

  /** What a change leaves out stays, with the changes that it has had itself. */
  #stateOf({ children, ...node }: JsonMap, former?: ElementState): ElementState {
    const isSame = former && former.node.attributes === node.attributes
    const parts = isSame ? former.parts : this.#partsIn(node.attributes)
    if (Array.isArray(children))
      return { node, parts, children: children.map((child) => this.store.decode(child, this)) }
    return { node, parts, children: (children === undefined && former?.children) || null }
  }

  /** Elements inside an attribute must be there before anybody sees them: changes may come first. */
  #partsIn(value: unknown, found: MiniAppElementHolder[] = []) {
    if (isMap(value) && typeof value.name === 'string' && Number.isInteger(value.hashCode)) {
      found.push(this.store.decode(value, this))
    } else if (typeof value === 'object' && value !== null) {
      for (const part of Object.values(value)) this.#partsIn(part, found)
    }
    return found
  }

  #adopt(state: ElementState) {
    if (equal(state, this.state)) return
    this.#leaveOthersThan(new Set([...(state.children ?? []), ...state.parts]))
    this.state = state
    for (let holder: MiniAppElementHolder | null = this; holder; holder = holder.#parent) {
      holder.revision++
      this.store.tell(holder.#listeners)
    }
  }
}

export interface ElementState {
  /** As the script described it, without its children. */
  readonly node: JsonMap
  /** Null when the node has none. */
  readonly children: readonly MiniAppElementHolder[] | null
  /** Those that stand inside its attributes. */
  readonly parts: readonly MiniAppElementHolder[]
}

export type ElementMethods = Readonly<Record<string, (params: never) => unknown>>

function isInside(holder: MiniAppElementHolder | null, other: MiniAppElementHolder): boolean {
  return holder !== null && (holder === other || isInside(holder.parent, other))
}
