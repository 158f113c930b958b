import { IDBFactory } from 'fake-indexeddb'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { SecureStore } from './SecureStore'

beforeEach(() => vi.stubGlobal('indexedDB', new IDBFactory()))
afterEach(() => vi.unstubAllGlobals())

test('an entry is found again, replaced and deleted', async () => {
  expect(await SecureStore.read('anna.b')).toBe('')
  await SecureStore.write('anna.b', 'mật khẩu')
  await SecureStore.write('nam.le', 'x')
  expect(await SecureStore.read('anna.b')).toBe('mật khẩu')
  await SecureStore.write('anna.b', 'mới')
  expect(await SecureStore.read('anna.b')).toBe('mới')
  await SecureStore.delete('anna.b')
  expect(await SecureStore.read('anna.b')).toBe('')
  expect(await SecureStore.read('nam.le')).toBe('x')
})

test('if the first two entries are written at the same time, both can be read later', async () => {
  await Promise.all([SecureStore.write('anna.b', 'a'), SecureStore.write('nam.le', 'b')])
  expect([await SecureStore.read('anna.b'), await SecureStore.read('nam.le')]).toEqual(['a', 'b'])
})

test('the database holds neither names nor texts in clear, nor a key that can be exported', async () => {
  await SecureStore.write('anna.b', 'secret')
  const [[name, entry]] = (await contents('secure-store')) as [[ArrayBuffer, { text: ArrayBuffer }]]
  expect(Buffer.from(name).includes('anna.b')).toBe(false)
  expect(Buffer.from(entry.text).includes('secret')).toBe(false)
  const [[, keys]] = (await contents('secure-store-keys')) as [[string, Record<string, CryptoKey>]]
  expect(Object.values(keys).map((key) => key.extractable)).toEqual([false, false])
})

test('an entry whose keys are lost is read as ""', async () => {
  await SecureStore.write('anna.b', 'secret')
  indexedDB.deleteDatabase('secure-store-keys')
  expect(await SecureStore.read('anna.b')).toBe('')
})

test('on plain http the store is unavailable, and writing fails', async () => {
  vi.stubGlobal('crypto', {})
  expect(SecureStore.isAvailable).toBe(false)
  expect(await SecureStore.read('anna.b')).toBe('')
  await expect(SecureStore.write('anna.b', 'secret')).rejects.toThrow('no secure store')
  await SecureStore.delete('anna.b')
})

const contents = (database: string) =>
  new Promise<unknown[][]>((resolve) => {
    indexedDB.open(database).onsuccess = ({ target }) => {
      const table = (target as IDBOpenDBRequest).result.transaction('values').objectStore('values')
      const names = table.getAllKeys()
      const values = table.getAll()
      values.onsuccess = () => resolve(names.result.map((name, index) => [name, values.result[index]]))
    }
  })
