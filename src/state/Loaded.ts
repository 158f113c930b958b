import { equal } from '../models/equality'
import { isCancelled } from '../platform/isCancelled'
import { wait } from '../platform/wait'
import { SessionStore } from './Session'
import { StateController } from './StateController'

/**
 * Loads a value from a service and holds it. For lists, use `PagedList`. If a new query starts before the former one is
 * answered, the former answer is ignored.
 *
 *   readonly facts = this.own(new Loaded((signal, id: number) => this.documents.getFacts(id, signal)))
 *   void controller.facts.load(7)
 *   <LoadedView loaded={controller.facts}>{(facts) => <Facts facts={facts} />}</LoadedView>
 *
 * `load` always calls the service. `show` calls it only if the value for this query isn't there yet. Both return true
 * when the value is there. They never throw an error: after a failure, the status is "failed".
 */
export class Loaded<Value, Query = void> extends StateController<LoadedState<Value>> {
  #query: Query | undefined
  #running: Promise<boolean | undefined> | undefined

  constructor(private readonly source: (signal: AbortSignal, query: Query) => Promise<Value>) {
    super({ status: 'initial', value: null, error: null })
  }

  /**
   * Loads the value. For the same query as before, the old value stays until a new one comes. For another query it is
   * removed at once.
   */
  load(query: Query) {
    const stays = this.#isAsked(query)
    this.#query = query
    return this.#ask({ status: 'loading', error: null, ...(!stays && { value: null }) })
  }

  /** Loads another query. If that fails, the former query and its value are restored. */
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

  /** Returns the value, and loads it first if necessary. Throws an error if that fails. */
  async get(query: Query) {
    if (await this.show(query)) return this.state.value as Value
    // If a newer call has replaced this one, wait for the newer answer.
    while (this.state.status === 'loading' && this.#running) await this.#running
    if (this.state.status === 'ready' && this.#isAsked(query)) return this.state.value as Value
    throw this.state.error ?? new DOMException('Nobody waits for it any more', 'AbortError')
  }

  async retry() {
    return this.state.status === 'failed' && this.load(this.#query as Query)
  }

  change(change: (value: Value) => Value) {
    if (this.state.value !== null) this.emit({ value: change(this.state.value) })
    // If a call is running, its answer may not contain the change yet. So call the service again.
    if (this.#running) void this.#ask()
  }

  /**
   * Repeats the query until `until` accepts the value, and then returns true. `every` is the pause after each answer,
   * in milliseconds. Failed calls change nothing, and are repeated. Ends when `watch` is called again or the session
   * expires.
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

  /** Calls the service. If that fails, the state only shows the failure if `changes` has set the status `loading`. */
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
  /** Null until the answer has come. */
  readonly value: Value | null
  /** The error of the last failure. `refusalOf` finds out whether the service refused. */
  readonly error: unknown
}
