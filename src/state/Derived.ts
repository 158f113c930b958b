import { type Followed, StateController } from './StateController'

/**
 * A value computed from other controllers, and computed again whenever one of them changes.
 *
 *   readonly situation = this.own(new Derived([this, this.detail], () => this.#situation()))
 */
export class Derived<Value extends object> extends StateController<Value> {
  constructor(parts: readonly Followed<unknown>[], make: () => Value) {
    super(make())
    for (const part of parts) this.own(part.subscribe(() => this.emit(make())))
  }
}
