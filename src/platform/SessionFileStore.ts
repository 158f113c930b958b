/** The files that a session has downloaded or made, by a path that the caller chooses. */
export class SessionFileStore {
  readonly #files = new Map<string, Blob>()
  readonly #addresses: string[] = []

  /** `room` is the most that the files may take, in bytes. Limit it only if they can be downloaded again. */
  constructor(private readonly room = Number.POSITIVE_INFINITY) {}

  get(path: string): Blob | undefined {
    return this.#files.get(path)
  }

  /** Stores a file. If there is no room, the oldest files are removed. Screens can still show a removed file. */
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

  /** Removes all files, except those that were saved to the device. */
  clear() {
    this.#files.clear()
  }

  /**
   * Saves a file to the device as a download. Never open it as a page of the application: an HTML or SVG file could run
   * scripts there.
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
