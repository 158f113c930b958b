import openSqlite, { type Database, type SqlValue } from '@sqlite.org/sqlite-wasm'
import sqliteCode from '@sqlite.org/sqlite-wasm/sqlite3.wasm?url'

/** The pictures of this device. They are files in the browser's private file system, with an SQLite index. */
export class PictureStore {
  private constructor(
    private readonly files: FileSystemDirectoryHandle,
    private readonly index: Database,
    private readonly leave: () => void,
  ) {}

  /** Null in a second tab, because only one tab can use the index. */
  static async open() {
    return (await isAlone()) ? PictureStore.#open() : null
  }

  static async #open() {
    // The build renames the file with the library's code, so the new name is set here. `warn` does nothing. Otherwise
    // the library would warn about a storage method that isn't used here.
    Object.assign(sqlite3InitModuleState, { wasmFilename: sqliteCode })
    Object.assign(globalThis, { sqlite3ApiConfig: { warn: () => {} } })
    // Without this function the library also starts if the server doesn't know the type of .wasm files.
    Object.assign(WebAssembly, { instantiateStreaming: undefined })
    const sqlite = await openSqlite()
    const pool = await sqlite.installOpfsSAHPoolVfs({ name: 'pictures', directory: `/${folder}/index` })
    const root = await navigator.storage.getDirectory()
    const files = await root.getDirectoryHandle(folder, { create: true })
    const index = new pool.OpfsSAHPoolDb('/index')
    index.exec(`create table if not exists picture (
      file integer primary key,
      address text unique not null,
      type text not null,
      etag text,
      valid_until integer not null,
      size integer not null,
      used_at integer not null
    )`)
    return new PictureStore(files, index, () => {
      index.close()
      pool.pauseVfs()
    })
  }

  find(address: string) {
    const columns = 'file, type, size, etag, valid_until as validUntil'
    const row = this.index.selectObject(`select ${columns} from picture where address = ?`, address)
    return row as unknown as StoredPicture | undefined
  }

  /** Returns undefined if the browser has deleted the file, or stored only a part of it. */
  async read({ file, type, size }: StoredPicture): Promise<Blob | undefined> {
    try {
      const content = await (await this.files.getFileHandle(`${file}`)).getFile()
      if (content.size !== size) return undefined
      this.#change('update picture set used_at = ? where file = ?', Date.now(), file)
      // Copy the content, because the file may be deleted while the picture is on the screen. Set its type, which the
      // file doesn't know.
      return new Blob([await content.arrayBuffer()], { type })
    } catch {
      return undefined
    }
  }

  prolong({ file }: StoredPicture, validUntil: number) {
    this.#change('update picture set valid_until = ? where file = ?', validUntil, file)
  }

  async write(address: string, content: Blob, { etag, validUntil }: Validity) {
    this.#change('delete from picture where address = ?', address)
    const values = [address, content.type, etag, validUntil, content.size, Date.now()]
    this.#change(
      'insert into picture (address, type, etag, valid_until, size, used_at) values (?, ?, ?, ?, ?, ?)',
      ...values,
    )
    const file = this.find(address)?.file
    const handle = await this.files.getFileHandle(`${file}`, { create: true })
    const access = await (handle as unknown as WorkerFileHandle).createSyncAccessHandle()
    try {
      access.truncate(0)
      access.write(await content.arrayBuffer())
    } finally {
      access.close()
    }
    await this.#makeRoom()
  }

  close() {
    this.leave()
  }

  /** Removes the pictures that haven't been used for the longest time. */
  async #makeRoom() {
    while (Number(this.index.selectValue('select sum(size) from picture')) > mostBytes) {
      const file = this.index.selectValue('select file from picture order by used_at limit 1') as number
      this.#change('delete from picture where file = ?', file)
      await this.files.removeEntry(`${file}`).catch(() => {})
    }
  }

  #change(sql: string, ...bind: SqlValue[]) {
    this.index.exec({ sql, bind })
  }
}

declare const sqlite3InitModuleState: object

/**
 * Whether no other tab uses the pictures. This worker keeps the lock until it ends. Rejects if the browser isn't
 * allowed to store anything, because there are no locks then.
 */
const isAlone = () =>
  new Promise<boolean>((settle, refuse) => {
    const held = (lock: Lock | null) => {
      settle(lock !== null)
      return lock && new Promise(() => {})
    }
    navigator.locks.request(folder, { ifAvailable: true }, held).catch(refuse)
  })

/** The part of a file handle that exists only in workers. */
interface WorkerFileHandle {
  createSyncAccessHandle(): Promise<{
    truncate(size: number): void
    write(bytes: ArrayBuffer): void
    close(): void
  }>
}

export interface Validity {
  /** The server's tag for this version of the picture. Null if there is none, or the page may not read it. */
  readonly etag: string | null
  /** Milliseconds since 1970. */
  readonly validUntil: number
}

interface StoredPicture extends Validity {
  readonly file: number
  readonly type: string
  readonly size: number
}

export const folder = 'pictures'

const mostBytes = 100_000_000
