type Type<Service> = abstract new (...given: never[]) => Service

/** Services by their type. `src/app` fills it at start-up; every layer above may look up. */
export class ServiceRegistry {
  readonly #makers = new Map<unknown, () => unknown>()

  /** Every look-up gives this one. */
  singleton<Service>(type: Type<Service>, instance: NoInfer<Service>) {
    this.factory(type, () => instance)
  }

  /** Every look-up makes a new one. */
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
