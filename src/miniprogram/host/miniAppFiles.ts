import { SessionFileStore } from '../../platform/SessionFileStore'
import { perSession } from '../../state/Session'

/** Contains all files of mini-programs. */
export const miniAppFolder = '/mini-program'

/** The files and folders that mini-programs have made or fetched. They last as long as the session. */
class MiniAppFiles {
  readonly store = new SessionFileStore()
  readonly #paths = new Set<string>()
  readonly #folders = new Set([miniAppFolder])

  get(path: unknown) {
    const file = this.store.get(pathInside(path))
    if (!file) throw new Error('There is no such file')
    return file
  }

  put(path: unknown, content: Blob) {
    const file = pathInside(path)
    if (this.#folders.has(file)) throw new Error('There is a folder of that name')
    this.makeFolder(folderOf(file))
    this.store.put(file, content)
    this.#paths.add(file)
    return file
  }

  hasFile = (path: unknown) => this.#paths.has(pathInside(path))
  hasFolder = (path: unknown) => this.#folders.has(pathInside(path))

  makeFolder(path: unknown) {
    const folder = pathInside(path)
    for (let each = folder; !this.#folders.has(each); each = folderOf(each)) this.#folders.add(each)
    return folder
  }

  /** Returns everything below a folder. */
  list(path: unknown) {
    const folder = this.#existing(path)
    return [...this.#folders, ...this.#paths].filter((each) => each.startsWith(`${folder}/`)).sort()
  }

  delete(path: unknown, isRecursive: boolean) {
    const removed = this.#existing(path)
    const below = this.#folders.has(removed) ? this.list(removed) : []
    if (below.length > 0 && !isRecursive) throw new Error('The folder is not empty')
    for (const each of [removed, ...below]) {
      if (each !== miniAppFolder) this.#folders.delete(each)
      this.#paths.delete(each)
      this.store.delete(each)
    }
    return removed
  }

  /** Moves a file, or a folder with everything in it. */
  rename(path: unknown, newPath: unknown) {
    const [from, to] = [this.#existing(path), pathInside(newPath)]
    if (from === miniAppFolder || to.startsWith(`${from}/`)) throw new Error('This folder can not go there')
    if (from === to) return to
    const moved = [from, ...(this.#folders.has(from) ? this.list(from) : [])]
    for (const each of moved) {
      const target = to + each.slice(from.length)
      if (this.#folders.has(each)) this.makeFolder(target)
      else this.put(target, this.get(each))
    }
    this.delete(from, true)
    return to
  }

  dispose() {
    this.store.dispose()
  }

  #existing(path: unknown) {
    const existing = pathInside(path)
    if (!this.#folders.has(existing) && !this.#paths.has(existing)) throw new Error('There is no such folder')
    return existing
  }
}

export const miniAppFiles = perSession(() => new MiniAppFiles())

const folderOf = (path: string) => path.slice(0, path.lastIndexOf('/'))

/**
 * Returns the full path for a path from a script, which may be relative and contain "..". Throws an error if the result
 * is outside of `miniAppFolder`.
 */
export function pathInside(path: unknown) {
  if (typeof path !== 'string' || path === '') throw new Error('A path is missing')
  const steps: string[] = []
  for (const step of (path.startsWith('/') ? path : `${miniAppFolder}/${path}`).split('/')) {
    if (step === '..') steps.pop()
    else if (step !== '' && step !== '.') steps.push(step)
  }
  const inside = `/${steps.join('/')}`
  if (inside !== miniAppFolder && !inside.startsWith(`${miniAppFolder}/`)) {
    throw new Error('This path is outside of the folders of the mini-program')
  }
  return inside
}
