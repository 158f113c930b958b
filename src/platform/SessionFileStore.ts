/** The files that a session has fetched or made, each under a path of the caller's choice. */
export class SessionFileStore {
  readonly #files = new Map<string, Blob>()
  readonly #addresses: string[] = []

  /** Where files can be fetched again: how many bytes of them stay. */
  constructor(private readonly room = Number.POSITIVE_INFINITY) {}

  get(path: string): Blob | undefined {
    return this.#files.get(path)
  }

  /** The oldest ones give way. Who shows one has it all the same. */
  put(path: string, content: Blob) {
    this.#files.delete(path)
    this.#files.set(path, content)
    let size = [...this.#files.values()].reduce((sum, file) => sum + file.size, 0)
    for (const [oldest, file] of this.#files) {
      if (size <= this.room || file === content) return
      size -= file.size
      this.#files.delete(oldest)
    }
  }

  delete(path: string) {
    this.#files.delete(path)
  }

  /** What was handed over stays with the device. */
  clear() {
    this.#files.clear()
  }

  /**
   * Hands a file to the device as a download. A page of the application's own origin never shows it: an HTML
   * or SVG file would run its script there.
   */
  openFileExternally(path: string) {
    const file = this.#files.get(path)
    if (!file) throw new Error('This file is not exists')
    const address = URL.createObjectURL(new Blob([file], { type: 'application/octet-stream' }))
    this.#addresses.push(address)
    const link = document.createElement('a')
    link.href = address
    link.download = path.slice(path.lastIndexOf('/') + 1)
    link.click()
  }

  dispose() {
    this.clear()
    for (const address of this.#addresses.splice(0)) URL.revokeObjectURL(address)
  }
}
