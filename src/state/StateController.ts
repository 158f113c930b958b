import { equal } from '../models/equality'
import { isCancelled } from '../platform/isCancelled'

/**
 * Holds the logic of a screen: one immutable state, a method for each event, and notices for what happens once, such as
 * a toast or closing the screen. Needs no browser.
 *
 *   class SearchController extends StateController<SearchState> {
 *     searchRequested = this.latest(async (signal, keyword: string) => {
 *       const page = await this.documents.search(keyword, signal)
 *       this.emit({ page, status: 'success' })
 *     })
 *   }
 */
export abstract class StateController<State extends object, Notice = never> {
  /** Receives the changes and errors of all controllers, for the log. */
  static observer: ControllerObserver | null = null

  #state: State
  readonly #listeners = new Set<() => void>()
  readonly #ending = new AbortController()
  /**
   * The functions to call when the controller ends: they stop running calls, timers, subscriptions and inner
   * controllers.
   */
  readonly #releases = new Set<Release>()
  readonly #noticeHandlers: ((notice: Notice) => void)[] = []
  readonly #waitingNotices: Notice[] = []

  constructor(initial: State) {
    this.#state = initial
  }

  get state(): State {
    return this.#state
  }

  subscribe = (listener: () => void) => {
    this.#listeners.add(listener)
    return () => void this.#listeners.delete(listener)
  }

  /**
   * Only the newest handler receives notices. After its removal, the previous handler receives them again. Notices that
   * came while there was no handler are delivered at once.
   */
  onNotice(handler: (notice: Notice) => void) {
    this.#noticeHandlers.push(handler)
    for (const notice of this.#waitingNotices.splice(0)) handler(notice)
    return () => {
      const index = this.#noticeHandlers.lastIndexOf(handler)
      if (index >= 0) this.#noticeHandlers.splice(index, 1)
    }
  }

  /** Ends running calls, timers and subscriptions. Answers that still come change nothing. */
  dispose() {
    this.#ending.abort()
    for (const release of this.#releases) release()
    this.#releases.clear()
    this.#listeners.clear()
    this.#noticeHandlers.length = 0
  }

  /** Aborted when the controller ends. */
  get ending(): AbortSignal {
    return this.#ending.signal
  }

  /** Replaces the changed values. Listeners are called only if the new state is different. */
  protected emit(changes: Partial<State>) {
    const previous = this.#state
    // If the state is an instance of a class, the new state is, too.
    const next: State = Object.assign(Object.create(Object.getPrototypeOf(previous)), previous, changes)
    if (this.ending.aborted || equal(next, previous)) return
    this.#state = next
    StateController.observer?.changed(this, previous, next)
    for (const listener of [...this.#listeners]) if (this.#listeners.has(listener)) listener()
  }

  protected notify(notice: Notice) {
    if (this.ending.aborted) return
    const handler = this.#noticeHandlers.at(-1)
    if (handler) handler(notice)
    else this.#waitingNotices.push(notice)
  }

  /**
   * Ends `owned` together with this controller. It is another controller, or a function that ends a subscription.
   *
   *   readonly documents = this.own(new PagedList({ … }))
   */
  protected own<Owned extends Release | { dispose(): void }>(owned: Owned): Owned {
    const release = () => (typeof owned === 'function' ? owned() : owned.dispose())
    if (this.ending.aborted) release()
    else this.#releases.add(release)
    return owned
  }

  /** Calls `run` once after `milliseconds`, unless the controller ends or the returned function is called before. */
  protected after(milliseconds: number, run: () => void): Release {
    if (this.ending.aborted) return () => {}
    const stop = () => {
      clearTimeout(timer)
      this.#releases.delete(stop)
    }
    const timer = setTimeout(() => {
      stop()
      run()
    }, milliseconds)
    this.#releases.add(stop)
    return stop
  }

  /**
   * Makes a method of which only the newest call counts. Each call aborts the signal of the previous one. Pass the
   * signal to requests, and check `signal.aborted` after waiting for anything else.
   */
  protected latest<Arguments extends unknown[], Result>(run: Run<Arguments, Result>) {
    let running: AbortController | undefined
    return (...given: Arguments) => {
      running?.abort()
      running = new AbortController()
      return this.#follow(running, run, given)
    }
  }

  /** Makes a method that ignores further calls while one is running, so that a double tap sends only once. */
  protected single<Arguments extends unknown[], Result>(run: Run<Arguments, Result>) {
    let isRunning = false
    return async (...given: Arguments) => {
      if (isRunning) return undefined
      isRunning = true
      try {
        return await this.#follow(new AbortController(), run, given)
      } finally {
        isRunning = false
      }
    }
  }

  /** Returns undefined if a newer call has replaced this one, or if the controller has ended. */
  async #follow<Arguments extends unknown[], Result>(
    call: AbortController,
    run: Run<Arguments, Result>,
    given: Arguments,
  ): Promise<Result | undefined> {
    if (this.ending.aborted) return undefined
    const stop = () => call.abort()
    this.#releases.add(stop)
    try {
      const result = await run(call.signal, ...given)
      return call.signal.aborted ? undefined : result
    } catch (error) {
      if (call.signal.aborted || isCancelled(error)) return undefined
      StateController.observer?.failed(this, error)
      throw error
    } finally {
      this.#releases.delete(stop)
    }
  }
}

type Release = () => void
type Run<Arguments extends unknown[], Result> = (signal: AbortSignal, ...given: Arguments) => Promise<Result>

export interface ControllerObserver {
  changed(controller: object, previous: object, next: object): void
  failed(controller: object, error: unknown): void
}

/** The part of a controller that a screen needs to show its state. */
export interface Followed<State> {
  readonly state: State
  subscribe(listener: () => void): () => void
}
