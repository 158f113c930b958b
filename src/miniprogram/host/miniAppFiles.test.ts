import { beforeEach, expect, test } from 'vitest'
import { SessionStore } from '../../state/Session'
import { miniAppFiles, pathInside } from './miniAppFiles'

beforeEach(() => void SessionStore.begin())

test.each([
  ['notes/a.txt', '/mini-program/notes/a.txt'],
  ['/mini-program/./notes//../a.txt', '/mini-program/a.txt'],
  ['../../x', null],
  ['/mini-program/../etc', null],
  ['/mini-programs/x', null],
  ['', null],
  [7, null],
])('the path %j leads to %s', (path, expected) => {
  const find = () => pathInside(path)
  if (expected === null) expect(find).toThrow()
  else expect(find()).toBe(expected)
})

test('folders hold files, also after they were moved', () => {
  const files = miniAppFiles()
  const content = new Blob(['x'])
  files.put('a/b/c.txt', content)
  expect(files.list('a')).toEqual(['/mini-program/a/b', '/mini-program/a/b/c.txt'])
  expect(() => files.delete('a', false)).toThrow()
  expect(() => files.rename('a', 'a/b/d')).toThrow()
  files.rename('a', 'z/y')
  expect([files.hasFolder('a'), files.get('z/y/b/c.txt')]).toEqual([false, content])
  files.delete('z', true)
  expect(files.list('/mini-program')).toEqual([])
  expect(() => files.get('z/y/b/c.txt')).toThrow()
})

test('the next person does not find the files of the one before', () => {
  miniAppFiles().put('a.txt', new Blob())
  SessionStore.begin()
  expect(miniAppFiles().hasFile('a.txt')).toBe(false)
})

test('files are kept, however large they are', () => {
  for (const path of ['a', 'b', 'c']) miniAppFiles().put(path, { size: 60_000_000 } as Blob)
  expect(miniAppFiles().get('a').size).toBe(60_000_000)
})
