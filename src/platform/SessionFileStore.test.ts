import { afterEach, expect, test, vi } from 'vitest'
import { SessionFileStore } from './SessionFileStore'

afterEach(() => vi.unstubAllGlobals())

test('a file is saved with a type that no browser runs, and is removed with the store', async () => {
  const link = { href: '', download: '', click: vi.fn() }
  vi.stubGlobal('document', { createElement: () => link })
  const files = new SessionFileStore()
  files.put('documents/7/Báo cáo.html', new Blob(['<script>'], { type: 'text/html' }))

  files.openFileExternally('documents/7/Báo cáo.html')
  expect(link.download).toBe('Báo cáo.html')
  expect(link.click).toHaveBeenCalledOnce()
  const download = await fetch(link.href)
  expect(download.headers.get('Content-Type')).toBe('application/octet-stream')
  expect(await download.text()).toBe('<script>')

  files.dispose()
  expect(files.get('documents/7/Báo cáo.html')).toBeUndefined()
  await expect(fetch(link.href)).rejects.toThrow()
  expect(() => files.openFileExternally('documents/7/Báo cáo.html')).toThrow('This file is not exists')
})

test('if there is no room for a new file, the oldest files are removed', () => {
  const files = new SessionFileStore(100_000_000)
  const put = (path: string, size: number) => files.put(path, { size } as Blob)
  const kept = () => ['a', 'b', 'c'].filter((path) => files.get(path))
  put('a', 40_000_000)
  put('b', 40_000_000)
  put('a', 40_000_000)
  put('c', 50_000_000)
  expect(kept()).toEqual(['a', 'c'])
  put('b', 200_000_000)
  expect(kept()).toEqual(['b'])
})
