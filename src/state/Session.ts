/**
 * Everything that belongs to the signed-in person hangs here: what sign-in filled in, the controllers and
 * caches that outlive a screen, timers, running calls, local copies of files. Ending the session ends all of
 * it, so nothing is left for the next person. No module holds a person's data in a variable of its own.
 */
export class Session {
  readonly #kept = new Map<unknown, unknown>()
  readonly #ending = new AbortController()

  /** Aborted when the session ends. Every call made with its token follows it. */
  get ending(): AbortSignal {
    return this.#ending.signal
  }

  /**
   * The one `key` of this session, made on first use: `session.keep(DocumentListController, () => new …)`.
   * Something with a `dispose` is disposed with the session.
   */
  keep<Kept>(key: unknown, make: () => Kept): Kept {
    if (!this.#kept.has(key)) {
      const kept = make()
      this.#kept.set(key, kept)
      if (hasDispose(kept)) this.own(() => kept.dispose())
    }
    return this.#kept.get(key) as Kept
  }

  /** Released when the session ends; at once when it has ended already. */
  own(release: () => void) {
    if (this.#ending.signal.aborted) release()
    else this.#ending.signal.addEventListener('abort', release, { once: true })
  }

  end() {
    this.#ending.abort()
    this.#kept.clear()
  }
}

const hasDispose = (value: unknown): value is { dispose(): void } =>
  typeof value === 'object' && value !== null && 'dispose' in value && typeof value.dispose === 'function'

/** The session of this moment. It is empty while nobody is signed in. */
export const SessionStore = {
  current: new Session(),

  /** Ends the present session and starts an empty one: at sign-in, at sign-out, when a sign-in fails. */
  begin(): Session {
    const former = SessionStore.current
    SessionStore.current = new Session()
    former.end()
    return SessionStore.current
  },
}
