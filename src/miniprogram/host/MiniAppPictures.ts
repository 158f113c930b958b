import { envValue } from '../../platform/configuration'
import type { MiniAppHost } from './MiniAppHost'

/** The pictures of the package, as addresses that a page can show: one for each file. */
export class MiniAppPictures {
  readonly #addresses = new Map<string, string>()

  constructor(private readonly host: MiniAppHost) {
    host.own(() => {
      for (const address of this.#addresses.values()) URL.revokeObjectURL(address)
    })
  }

  /** Undefined when the package has no such file. */
  addressOf(name: string) {
    // A development tool has those of the script that it runs.
    const tool = import.meta.env.DEV && envValue('MINI_PROGRAM_PICTURES', '')
    if (tool) return `${tool}${name}`
    const known = this.#addresses.get(name)
    const bytes = known === undefined && this.host.package?.readFile(name)
    if (!bytes) return known
    // Of the other kinds a browser finds out itself.
    const type = name.endsWith('.svg') ? 'image/svg+xml' : ''
    const address = URL.createObjectURL(new Blob([bytes], { type }))
    this.#addresses.set(name, address)
    return address
  }
}
