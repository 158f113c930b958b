/** Events between areas that don't know each other. The class of an event is its address. */
export class EventBus {
  readonly #listeners = new Map<unknown, Set<(event: never) => void>>()

  /** Returns what ends the subscription; a controller gives it to `own`. */
  on<Event>(type: new (...given: never[]) => Event, listener: (event: Event) => void) {
    const listeners = this.#listeners.get(type) ?? new Set()
    this.#listeners.set(type, listeners.add(listener))
    return () => void listeners.delete(listener)
  }

  fire(event: object) {
    for (const listener of [...(this.#listeners.get(event.constructor) ?? [])]) listener(event as never)
  }
}

export const eventBus = new EventBus()
