/**
 * A table in the browser's database. It holds values of any size, even keys that can't be exported. Without a database,
 * it is empty and `put` throws.
 */
export class DeviceTable<Value> {
  constructor(private readonly name: string) {}

  static get isAvailable() {
    return 'indexedDB' in globalThis
  }

  async get(key: IDBValidKey): Promise<Value | undefined> {
    return DeviceTable.isAvailable ? this.#run('readonly', (table) => table.get(key)) : undefined
  }

  async put(key: IDBValidKey, value: Value) {
    await this.#run('readwrite', (table) => table.put(value, key))
  }

  /** Stores `value` if the key has no value yet. Returns the value that the key has now. */
  async putFirst(key: IDBValidKey, value: Value): Promise<Value> {
    const present = await this.#run<Value | undefined>('readwrite', (table) => {
      const request = table.get(key)
      request.onsuccess = () => {
        if (request.result === undefined) table.put(value, key)
      }
      return request
    })
    return present ?? value
  }

  async delete(key: IDBValidKey) {
    if (DeviceTable.isAvailable) await this.#run('readwrite', (table) => table.delete(key))
  }

  async clear() {
    if (DeviceTable.isAvailable) await this.#run('readwrite', (table) => table.clear())
  }

  /** Opens a new connection for each call, because phones cut the connections of pages in the background. */
  async #run<Result>(mode: IDBTransactionMode, ask: (table: IDBObjectStore) => IDBRequest<Result>) {
    const database = await this.#open()
    try {
      return await new Promise<Result>((resolve, reject) => {
        const transaction = database.transaction(storeName, mode)
        const request = ask(transaction.objectStore(storeName))
        transaction.oncomplete = () => resolve(request.result)
        transaction.onabort = () => reject(transaction.error)
      })
    } finally {
      database.close()
    }
  }

  #open() {
    return new Promise<IDBDatabase>((resolve, reject) => {
      const opening = indexedDB.open(this.name)
      opening.onupgradeneeded = () => opening.result.createObjectStore(storeName)
      opening.onsuccess = () => resolve(opening.result)
      opening.onerror = () => reject(opening.error)
    })
  }
}

const storeName = 'values'
