import { request } from '../../network/request'
import { envValue } from '../../platform/configuration'
import { bytesToBase64 } from '../values/base64'
import type { MiniAppHost } from './MiniAppHost'

/** Makes addresses for the pictures of the package, and fetches pictures for the script. */
export class MiniAppPictures {
  readonly #addresses = new Map<string, string>()
  /** The fetched pictures by address and headers, the newest last. */
  readonly #fetched = new Map<string, Promise<Blob>>()

  constructor(private readonly host: MiniAppHost) {
    host.own(() => {
      for (const address of this.#addresses.values()) URL.revokeObjectURL(address)
    })
  }

  /** Returns the address of a file, always the same one. Undefined if the package has no such file. */
  addressOf(name: string) {
    // A development tool serves the pictures of the script that it runs.
    const tool = import.meta.env.DEV && envValue('MINI_PROGRAM_PICTURES', '')
    if (tool) return `${tool}${name}`
    const known = this.#addresses.get(name)
    const bytes = known === undefined && this.host.package?.readFile(name)
    if (!bytes) return known
    // An SVG file can contain scripts. With a `data:` address they run apart from the application, even if people open
    // the picture in a new tab. The browser recognises other kinds of pictures without a type.
    const address = name.endsWith('.svg')
      ? `data:image/svg+xml;base64,${bytesToBase64(bytes)}`
      : URL.createObjectURL(new Blob([bytes]))
    this.#addresses.set(name, address)
    return address
  }

  /**
   * Fetches a picture that needs headers, such as a token. The newest hundred pictures are kept for rows that are
   * scrolled back into sight.
   */
  fetch(src: string, headers: Readonly<Record<string, string>>) {
    const key = JSON.stringify([src, headers])
    const picture = this.#fetched.get(key) ?? this.#download(src, headers)
    this.#fetched.delete(key)
    this.#fetched.set(key, picture)
    picture.catch(() => this.#fetched.delete(key))
    const [oldest = ''] = this.#fetched.keys()
    if (this.#fetched.size > 100) this.#fetched.delete(oldest)
    return picture
  }

  async #download(src: string, headers: Readonly<Record<string, string>>) {
    const reply = await request(src, { method: 'GET', headers, signal: this.host.ending })
    if (reply.status !== 200) throw new Error(`The picture did not come (${reply.status})`)
    return new Blob([reply.bytes], { type: reply.headers.get('Content-Type') ?? '' })
  }
}
