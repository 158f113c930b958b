/** Events between areas that don't know each other. The class of an event is its address. */
export class EventBus {
  readonly #listeners = new Map<unknown, Set<(event: never) => void>>()

  /** Returns what ends the subscription; a controller gives it to `own`. */
  on<Event>(type: new (...given: never[]) => Event, listener: (event: Event) => void) {
    const listeners = this.#listeners.get(type) ?? new Set()
    this.#listeners.set(type, listeners.add(listener))
    return () => void listeners.delete(listener)
  }

  /** The listeners hear of it after the present step, each on its own: none can disturb the others. */
  fire(event: object) {
    const listeners = this.#listeners.get(event.constructor) ?? new Set()
    for (const listener of listeners) {
      queueMicrotask(() => listeners.has(listener) && listener(event as never))
    }
  }
}

export const eventBus = new EventBus()
