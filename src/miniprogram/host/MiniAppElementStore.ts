import { equal } from '../../models/equality'
import { isMap, type JsonMap, toMap } from '../values/readers'
import { type MiniAppHost, newSeqId } from './MiniAppHost'

/**
 * The elements of all pages, drawn or not, by the numbers that the script gave them: a change reaches each of them,
 * also a row far down a list.
 */
export class MiniAppElementStore {
  /** Those of each page that is open, the newest last: pages may use the same numbers. */
  readonly pages = new Set<NumberedElements>()
  /** Elements that stand inside an attribute, by the node that describes them. */
  readonly #parts = new WeakMap<object, MiniAppElementHolder>()
  #told: Set<() => void> | null = null

  constructor(readonly host: MiniAppHost) {}

  /** The one with this number, on the newest page that has it. */
  find(hashCode: unknown) {
    return [...this.pages].findLast((page) => page.has(hashCode))?.get(hashCode)
  }

  /** Without a parent it begins a page. The `former` element is described anew. */
  decode(json: unknown, parent: MiniAppElementHolder | null = null, former?: MiniAppElementHolder) {
    const node = isMap(json) ? json : {}
    const holder = former?.replaced(node) ?? new MiniAppElementHolder(this, node, parent)
    if (isMap(json)) this.#parts.set(json, holder)
    return holder
  }

  /** The element that an attribute describes. */
  partOf(parent: MiniAppElementHolder, json: unknown) {
    return this.#parts.get(json as object) ?? this.decode(json, parent)
  }

  /** Each change replaces whole entries of a node; one for an unknown element is left out. */
  applyDiffs(diffs: readonly unknown[]) {
    const told = new Set<() => void>()
    this.#told = told
    try {
      for (const diff of diffs) {
        if (isMap(diff)) this.find(diff.hashCode)?.changed(diff)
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
    for (const hashCode of hashCodes) this.find(hashCode)?.page.delete(hashCode)
  }
}

/** Of one page. */
type NumberedElements = Map<unknown, MiniAppElementHolder>

/** One element of a page: its present description, and what outlasts it. */
export class MiniAppElementHolder {
  /** For React: what has no number begins anew with each description. */
  key: string
  readonly hashCode: number | null
  readonly page: NumberedElements
  /** Replaced whole with each change. */
  state: ElementState
  /** Counts its own changes and those below it. */
  revision = 0
  /** What the drawn element does when the script calls it. */
  methods: ElementMethods = {}
  readonly #kept: Map<unknown, unknown>
  readonly #listeners = new Set<() => void>()

  constructor(
    readonly store: MiniAppElementStore,
    node: JsonMap,
    readonly parent: MiniAppElementHolder | null,
  ) {
    this.key = `mp_${node.hashCode ?? Math.random()}`
    this.hashCode = Number.isInteger(node.hashCode) ? (node.hashCode as number) : null
    this.page = parent?.page ?? new Map()
    if (!parent) store.pages.add(this.page)
    const other = this.page.get(this.hashCode)
    // It may have stood elsewhere on the page until now.
    this.#kept = other ? other.#kept : new Map()
    if (this.hashCode !== null) this.page.set(this.hashCode, this)
    this.state = this.#stateOf(node)
  }

  /** Hears of its own changes and of those below it. */
  subscribe = (listener: () => void) => {
    this.#listeners.add(listener)
    return () => void this.#listeners.delete(listener)
  }

  /** Described anew, with its page or the element around it. */
  replaced(node: JsonMap) {
    this.page.set(this.hashCode, this)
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

  /** The script has taken it out, with all that is in it. */
  leave() {
    if (this.page.get(this.hashCode) === this) this.page.delete(this.hashCode)
    if (!this.parent) this.store.pages.delete(this.page)
    for (const inside of insideOf(this.state)) inside.leave()
  }

  /** What a change leaves out stays, with the changes that it has had itself. */
  #stateOf({ children, ...node }: JsonMap, former?: ElementState): ElementState {
    const isSame = former && former.node.attributes === node.attributes
    const parts = isSame ? former.parts : this.#described(partsIn(node.attributes))
    if (Array.isArray(children)) return { node, parts, children: this.#described(children) }
    return { node, parts, children: (children === undefined && former?.children) || null }
  }

  /** Whoever stood in the same place under the same number stays there. */
  #described(nodes: readonly unknown[]) {
    const described = new Set<MiniAppElementHolder>()
    return nodes.map((json) => {
      const known = this.page.get(toMap(json)?.hashCode)
      // A constant one can stand there several times.
      const isAgain = known !== undefined && described.has(known)
      const holder = this.store.decode(json, this, known?.parent === this && !isAgain ? known : undefined)
      if (isAgain) holder.key = `${Math.random()}`
      described.add(holder)
      return holder
    })
  }

  #adopt(state: ElementState) {
    if (equal(state, this.state)) return
    const present = new Set(insideOf(state))
    for (const inside of insideOf(this.state)) if (!present.has(inside)) inside.leave()
    this.state = state
    for (let holder: MiniAppElementHolder | null = this; holder; holder = holder.parent) {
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

const insideOf = ({ children, parts }: ElementState) => [...(children ?? []), ...parts]

/** Elements inside an attribute must be there before anybody sees them: changes may come first. */
function partsIn(value: unknown, found: JsonMap[] = []) {
  if (isMap(value) && typeof value.name === 'string' && Number.isInteger(value.hashCode)) found.push(value)
  else if (typeof value === 'object' && value !== null)
    for (const part of Object.values(value)) partsIn(part, found)
  return found
}
