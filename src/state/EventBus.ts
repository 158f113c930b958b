/** Carries events between areas that don't import each other. Listeners subscribe to the class of an event. */
export class EventBus {
  readonly #listeners = new Map<unknown, Set<(event: never) => void>>()

  /** Returns a function that ends the subscription. A controller passes it to `own`. */
  on<Event>(type: new (...given: never[]) => Event, listener: (event: Event) => void) {
    const listeners = this.#listeners.get(type) ?? new Set()
    this.#listeners.set(type, listeners.add(listener))
    return () => void listeners.delete(listener)
  }

  /** Calls each listener in a microtask of its own, so that an error in one doesn't stop the others. */
  fire(event: object) {
    const listeners = this.#listeners.get(event.constructor) ?? new Set()
    for (const listener of listeners) {
      queueMicrotask(() => listeners.has(listener) && listener(event as never))
    }
  }
}

export const eventBus = new EventBus()
