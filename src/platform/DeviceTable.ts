/**
 * A table of the browser's own database: values of any size, also keys that never show their bytes, under a
 * text or bytes. Where there is no database it is empty and refuses to keep anything.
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

  /** Gives the value that stands under the key; `value` only becomes it when there is none yet. */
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

  /** Opens anew each time: phones cut connections of pages that they put aside. */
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
