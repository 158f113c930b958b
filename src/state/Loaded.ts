import { equal } from '../models/equality'
import { isCancelled } from '../platform/isCancelled'
import { wait } from '../platform/wait'
import { SessionStore } from './Session'
import { StateController } from './StateController'

/**
 * One thing that a service gives; a `PagedList` holds many. Only the newest question counts.
 *
 *   readonly facts = this.own(new Loaded((signal, id: number) => this.documents.getFacts(id, signal)))
 *   void controller.facts.load(7)
 *   <LoadedView loaded={controller.facts}>{(facts) => <Facts facts={facts} />}</LoadedView>
 *
 * `load` asks, `show` only for what isn't there yet; both give true when the answer stands. A failure stands in the
 * status: it is nobody's to catch.
 */
export class Loaded<Value, Query = void> extends StateController<LoadedState<Value>> {
  #query: Query | undefined
  #running: Promise<boolean | undefined> | undefined

  constructor(private readonly source: (signal: AbortSignal, query: Query) => Promise<Value>) {
    super({ status: 'initial', value: null, error: null })
  }

  /** What stands there stays until the answer comes, and after a failure. That of another question goes at once. */
  load(query: Query) {
    const stays = this.#isAsked(query)
    this.#query = query
    return this.#ask({ status: 'loading', error: null, ...(!stays && { value: null }) })
  }

  /** Asks another question. When that fails, what stood there comes back, and its own question. */
  async tryAnother(query: Query) {
    const former = this.#query
    const { value } = this.state
    const hasCome = await this.load(query)
    if (hasCome === false) {
      this.#query = former
      if (value !== null) this.emit({ status: 'ready', value, error: null })
    }
    return hasCome
  }

  async show(query: Query) {
    const { status } = this.state
    if (!this.#isAsked(query) || status === 'initial' || status === 'failed') return this.load(query)
    return status === 'ready' || this.#running
  }

  /** For who can't go on without it: the value, or the error with which it didn't come. */
  async get(query: Query) {
    if (await this.show(query)) return this.state.value as Value
    // Somebody has asked the same again meanwhile: that answer counts.
    while (this.state.status === 'loading' && this.#running) await this.#running
    if (this.state.status === 'ready' && this.#isAsked(query)) return this.state.value as Value
    throw this.state.error ?? new DOMException('Nobody waits for it any more', 'AbortError')
  }

  /** Asks again after a failure. */
  async retry() {
    return this.state.status === 'failed' && this.load(this.#query as Query)
  }

  change(change: (value: Value) => Value) {
    if (this.state.value !== null) this.emit({ value: change(this.state.value) })
    // The answer on its way may be older than the change.
    if (this.#running) void this.#ask()
  }

  /**
   * Asks now, and again so many milliseconds after each answer, until one is as awaited: then it gives true. A call
   * that fails changes nothing. A new watch ends the one before, and so does an expired session.
   *
   *   await controller.transfer.watch(3000, (isRunning) => !isRunning)
   */
  watch = this.latest(async (signal, every: number, until: (value: Value) => boolean) => {
    while (!signal.aborted && !SessionStore.current.isExpired) {
      const hasCome = await (this.#running ?? this.#ask())
      if (hasCome && until(this.state.value as Value)) return true
      await wait(every)
    }
    return false
  })

  /** Without the status `loading` a failure leaves everything as it is. */
  #ask(changes: Partial<LoadedState<Value>> = {}) {
    this.emit(changes)
    const running = this.#answer().finally(() => {
      if (this.#running === running) this.#running = undefined
    })
    this.#running = running
    return running
  }

  readonly #answer = this.latest(async (signal) => {
    try {
      const value = await this.source(signal, this.#query as Query)
      if (signal.aborted) return false
      this.emit({ status: 'ready', value, error: null })
      return true
    } catch (error) {
      if (signal.aborted || isCancelled(error)) return false
      StateController.observer?.failed(this, error)
      if (this.state.status === 'loading') this.emit({ status: 'failed', error })
      return false
    }
  })

  #isAsked(query: Query) {
    return this.state.status !== 'initial' && equal(this.#query, query)
  }
}

export interface LoadedState<Value> {
  readonly status: 'initial' | 'loading' | 'ready' | 'failed'
  /** Null until it has come. */
  readonly value: Value | null
  /** Of the last failure, for `refusalOf`. */
  readonly error: unknown
}
