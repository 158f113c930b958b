import { afterEach, expect, test, vi } from 'vitest'
import { PictureStore } from './PictureStore'

// The code of SQLite only runs in browsers.
vi.mock('@sqlite.org/sqlite-wasm', () => ({ default: null }))

afterEach(() => vi.unstubAllGlobals())

test('if the browser may not store anything, opening the store fails at once', async () => {
  const refusal = new DOMException('The request was denied.', 'SecurityError')
  vi.stubGlobal('navigator', { locks: { request: () => Promise.reject(refusal) } })
  await expect(PictureStore.open()).rejects.toBe(refusal)
})
