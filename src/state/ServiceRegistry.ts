type Type<Service> = abstract new (...given: never[]) => Service

/** Finds services by their class. `src/app` registers them at start-up. */
export class ServiceRegistry {
  readonly #makers = new Map<unknown, () => unknown>()

  /** Every `get` returns this instance. */
  singleton<Service>(type: Type<Service>, instance: NoInfer<Service>) {
    this.factory(type, () => instance)
  }

  /** Every `get` makes a new instance. */
  factory<Service>(type: Type<Service>, make: () => NoInfer<Service>) {
    if (this.#makers.has(type)) throw new Error(`${type.name} is registered already`)
    this.#makers.set(type, make)
  }

  get<Service>(type: Type<Service>): Service {
    const make = this.#makers.get(type)
    if (!make) throw new Error(`${type.name} is not registered`)
    return make() as Service
  }
}

export const registry = new ServiceRegistry()
