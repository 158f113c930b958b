import { equal } from '../models/equality'

/**
 * The logic of a screen: one immutable state, a method for each event, and notices for what happens once
 * (a toast, closing the screen). Runs without a browser.
 *
 *   class SearchController extends StateController<SearchState> {
 *     searchRequested = this.latest(async (signal, keyword: string) => {
 *       const page = await this.documents.search(keyword, signal)
 *       this.emit({ page, status: 'success' })
 *     })
 *   }
 */
export abstract class StateController<State extends object, Notice = never> {
  /** Sees every change and every error of every controller. */
  static observer: ControllerObserver | null = null

  #state: State
  readonly #listeners = new Set<() => void>()
  readonly #ending = new AbortController()
  #noticeHandler: ((notice: Notice) => void) | null = null
  #waitingNotices: Notice[] = []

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

  /** The one receiver of the notices; those that came before it are handed over at once. */
  onNotice(handler: (notice: Notice) => void) {
    this.#noticeHandler = handler
    for (const notice of this.#waitingNotices.splice(0)) handler(notice)
    return () => {
      if (this.#noticeHandler === handler) this.#noticeHandler = null
    }
  }

  /** Ends the running calls, timers and subscriptions; what they still bring changes nothing. */
  dispose() {
    this.#ending.abort()
    this.#listeners.clear()
    this.#noticeHandler = null
  }

  /** Aborted when the controller ends. */
  protected get ending(): AbortSignal {
    return this.#ending.signal
  }

  /** Replaces the changed values; a state equal to the present one reaches nobody. */
  protected emit(changes: Partial<State>) {
    const next = { ...this.#state, ...changes }
    if (this.#ending.signal.aborted || equal(next, this.#state)) return
    const previous = this.#state
    this.#state = next
    StateController.observer?.changed(this, previous, next)
    for (const listener of [...this.#listeners]) listener()
  }

  protected notify(notice: Notice) {
    if (this.#ending.signal.aborted) return
    if (this.#noticeHandler) this.#noticeHandler(notice)
    else this.#waitingNotices.push(notice)
  }

  /** Released when the controller ends: a subscription, a listener of the device. */
  protected own(release: () => void) {
    if (this.#ending.signal.aborted) release()
    else this.#ending.signal.addEventListener('abort', release, { once: true })
  }

  /** Runs once after `milliseconds`, unless stopped or the controller ends before. */
  protected after(milliseconds: number, run: () => void) {
    const stop = () => {
      clearTimeout(timer)
      this.ending.removeEventListener('abort', stop)
    }
    const timer = setTimeout(() => {
      stop()
      run()
    }, milliseconds)
    this.own(stop)
    return stop
  }

  /**
   * An event of which only the newest call counts: a new call aborts the signal of the one before, whose
   * requests then end without an effect. Hand the signal on, or ask it after waiting for anything else.
   */
  protected latest<Arguments extends unknown[], Result>(
    run: (signal: AbortSignal, ...given: Arguments) => Promise<Result>,
  ) {
    let running: AbortController | undefined
    return (...given: Arguments) => {
      running?.abort()
      const call = new AbortController()
      running = call
      return this.#follow(call.signal, run, given)
    }
  }

  /** An event that ignores further calls while one runs: a double tap sends once. */
  protected single<Arguments extends unknown[], Result>(
    run: (signal: AbortSignal, ...given: Arguments) => Promise<Result>,
  ) {
    let running = false
    return async (...given: Arguments) => {
      if (running) return undefined
      running = true
      try {
        return await this.#follow(this.ending, run, given)
      } finally {
        running = false
      }
    }
  }

  async #follow<Arguments extends unknown[], Result>(
    callSignal: AbortSignal,
    run: (signal: AbortSignal, ...given: Arguments) => Promise<Result>,
    given: Arguments,
  ): Promise<Result | undefined> {
    const signal = AbortSignal.any([callSignal, this.ending])
    try {
      return await run(signal, ...given)
    } catch (error) {
      // An overtaken call has nobody left to tell.
      if (signal.aborted) return undefined
      StateController.observer?.failed(this, error)
      throw error
    }
  }
}

export interface ControllerObserver {
  changed(controller: object, previous: object, next: object): void
  failed(controller: object, error: unknown): void
}

/** What a screen needs of a controller to follow it. */
export interface Followed<State> {
  readonly state: State
  subscribe(listener: () => void): () => void
}
