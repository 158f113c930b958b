import { equal } from '../../models/equality'
import { isMap, type JsonMap, toMap } from '../values/readers'
import { type MiniAppHost, newSeqId } from './MiniAppHost'

/**
 * Holds the elements of all pages. The script has given each element a number, its `hashCode`. The store also contains
 * elements that aren't drawn, so that changes reach rows far down a list.
 */
export class MiniAppElementStore {
  /** The elements of each open page, the newest page last. Two pages may have elements with the same `hashCode`. */
  readonly pages = new Set<NumberedElements>()
  /** The elements that are described inside attributes of other elements. Each key is such a description. */
  readonly #parts = new WeakMap<object, MiniAppElementHolder>()
  #told: Set<() => void> | null = null

  constructor(readonly host: MiniAppHost) {}

  /** Returns the element with this `hashCode`, from the newest page that has one. */
  find(hashCode: unknown) {
    return [...this.pages].findLast((page) => page.has(hashCode))?.get(hashCode)
  }

  /**
   * Makes an element from its description. Without a parent, the element begins a page. If there is a `former` element,
   * it is kept and receives the new description.
   */
  decode(json: unknown, parent: MiniAppElementHolder | null = null, former?: MiniAppElementHolder) {
    const node = isMap(json) ? json : {}
    const holder = former?.replaced(node) ?? new MiniAppElementHolder(this, node, parent)
    if (isMap(json)) this.#parts.set(json, holder)
    return holder
  }

  /** Returns the element that an attribute describes. */
  partOf(parent: MiniAppElementHolder, json: unknown) {
    return this.#parts.get(json as object) ?? this.decode(json, parent)
  }

  /** Applies changes, each of which replaces whole entries of a node. Changes to unknown elements are ignored. */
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

  /**
   * Calls listeners. While `applyDiffs` is running, the listeners wait for its end, and each of them is called only
   * once.
   */
  tell(listeners: ReadonlySet<() => void>) {
    for (const listener of [...listeners]) {
      if (this.#told) this.#told.add(listener)
      else listener()
    }
  }

  /** Forgets elements that the script no longer needs. If they are drawn, they stay until their page removes them. */
  collect(hashCodes: readonly unknown[]) {
    for (const hashCode of hashCodes) this.find(hashCode)?.page.delete(hashCode)
  }
}

/** The elements of one page, by their `hashCode`. */
type NumberedElements = Map<unknown, MiniAppElementHolder>

/** One element of a page: its present description, and everything that is kept when the description changes. */
export class MiniAppElementHolder {
  /** The key for React. An element without a `hashCode` gets a new key with each description. */
  key: string
  readonly hashCode: number | null
  readonly page: NumberedElements
  /** Each change replaces this object. */
  state: ElementState
  /** Counts the changes of this element and of all elements inside it. */
  revision = 0
  /** The methods of the drawn element that the script can call. */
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
    // An element that was moved here from elsewhere on the page keeps what people have typed or chosen.
    this.#kept = other ? other.#kept : new Map()
    if (this.hashCode !== null) this.page.set(this.hashCode, this)
    this.state = this.#stateOf(node)
  }

  /** Calls the listener when this element or one inside it changes. */
  subscribe = (listener: () => void) => {
    this.#listeners.add(listener)
    return () => void this.#listeners.delete(listener)
  }

  /** Takes a new description. Called when the script has described the page or the parent again. */
  replaced(node: JsonMap) {
    this.page.set(this.hashCode, this)
    this.#adopt(this.#stateOf(node))
    return this
  }

  changed({ children, ...diff }: JsonMap) {
    this.#adopt(this.#stateOf({ ...this.state.node, ...diff, children }, this.state))
  }

  /**
   * Returns a value that belongs to this element, such as what a person has typed or chosen. `make` makes it on first
   * use. The value is kept until the script removes the element, even while its row is out of sight.
   */
  keep<Kept>(key: unknown, make: () => Kept): Kept {
    if (!this.#kept.has(key)) this.#kept.set(key, make())
    return this.#kept.get(key) as Kept
  }

  /** Tells the script what the person did in this element. */
  sendEvent(method: string, params?: JsonMap, target = this.hashCode) {
    if (this.hashCode === null) return
    this.store.host.postMessage({
      type: 'platform_view',
      message: { event: 'methodCall', hashCode: target, method, params, seqId: newSeqId() },
    })
  }

  /** Called when the script has removed this element, with everything inside it. */
  leave() {
    if (this.page.get(this.hashCode) === this) this.page.delete(this.hashCode)
    if (!this.parent) this.store.pages.delete(this.page)
    for (const inside of insideOf(this.state)) inside.leave()
  }

  /** Returns the new state. If a change doesn't mention the children, the present children are kept. */
  #stateOf({ children, ...node }: JsonMap, former?: ElementState): ElementState {
    const isSame = former && former.node.attributes === node.attributes
    const parts = isSame ? former.parts : this.#described(partsIn(node.attributes))
    if (Array.isArray(children)) return { node, parts, children: this.#described(children) }
    return { node, parts, children: (children === undefined && former?.children) || null }
  }

  /**
   * Returns the elements for these nodes. Elements that the page already has are found by their `hashCode`, and kept.
   */
  #described(nodes: readonly unknown[]) {
    const described = new Set<MiniAppElementHolder>()
    return nodes.map((json) => {
      const known = this.page.get(toMap(json)?.hashCode)
      // Scripts may repeat a constant element in a list. Each time it needs a key of its own.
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
  /** The script's description, without the children. */
  readonly node: JsonMap
  /** Null if the element has no children. */
  readonly children: readonly MiniAppElementHolder[] | null
  /** The elements inside the node's attributes. */
  readonly parts: readonly MiniAppElementHolder[]
}

export type ElementMethods = Readonly<Record<string, (params: never) => unknown>>

const insideOf = ({ children, parts }: ElementState) => [...(children ?? []), ...parts]

/**
 * Finds the descriptions of elements inside an attribute. These elements are made before they are drawn, because
 * changes to them may come first.
 */
function partsIn(value: unknown, found: JsonMap[] = []) {
  if (isMap(value) && typeof value.name === 'string' && Number.isInteger(value.hashCode)) found.push(value)
  else if (typeof value === 'object' && value !== null)
    for (const part of Object.values(value)) partsIn(part, found)
  return found
}
