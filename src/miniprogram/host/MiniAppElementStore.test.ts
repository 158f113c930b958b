import { beforeEach, expect, test, vi } from 'vitest'
import { toMap } from '../values/readers'
import type { MiniAppElementHolder, MiniAppElementStore } from './MiniAppElementStore'
import { startHost } from './testHost'

let store: MiniAppElementStore
let say: (type: string, message: unknown) => Promise<void>
let page: MiniAppElementHolder

const word = (hashCode: number, text: string) => ({ name: 'word', hashCode, attributes: { text } })
const wordsIn = ({ state }: MiniAppElementHolder) =>
  state.children?.map((child) => toMap(child.state.node.attributes)?.text)

beforeEach(async () => {
  const started = await startHost()
  say = started.say
  store = started.host.elementStore
  page = store.decode({
    name: 'list',
    hashCode: 1,
    attributes: { title: word(2, 'title'), width: 10 },
    children: [word(3, 'a'), word(4, 'b'), null],
  })
})

test('a change replaces whole entries, and reaches the listeners of the element and of those around it', async () => {
  const [around, beside, changed] = [vi.fn(), vi.fn(), vi.fn()]
  page.subscribe(around)
  store.find(3)?.subscribe(beside)
  store.find(4)?.subscribe(changed)
  const former = page.state
  await say('diff_data', { diffs: [{ hashCode: 9 }, 'x', {}, { hashCode: 4, attributes: { size: 2 } }] })
  expect(store.find(4)?.state.node.attributes).toEqual({ size: 2 })
  expect([around, beside, changed].map((listener) => listener.mock.calls.length)).toEqual([1, 0, 1])
  expect(page.state).toBe(former)
  // Listeners are called once for all changes of a message.
  await say('diff_data', { diffs: [word(3, 'A'), word(4, 'B')] })
  expect([around, beside, changed].map((listener) => listener.mock.calls.length)).toEqual([2, 1, 2])
})

test('an element inside an attribute is known before it is drawn', async () => {
  await say('diff_data', { diffs: [word(2, 'new title')] })
  const { title } = page.state.node.attributes as { title: object }
  expect(store.partOf(page, title as never).state.node.attributes).toEqual({ text: 'new title' })
})

test('an element inside an attribute keeps its own changes when other things change around it', async () => {
  await say('diff_data', { diffs: [word(2, 'new title')] })
  await say('diff_data', { diffs: [{ hashCode: 1, children: [word(3, 'a')] }] })
  expect(store.find(2)?.state.node.attributes).toEqual({ text: 'new title' })
})

test('what a person has typed stays until the script removes the element', async () => {
  const typed = (hashCode: number) => store.find(hashCode)?.keep('typed', () => ({}))
  const [title, row] = [typed(2), typed(3)]
  await say('diff_data', { diffs: [{ hashCode: 1, children: [word(3, 'changed')] }] })
  expect(typed(2)).toBe(title)
  expect(typed(3)).toBe(row)
  await say('diff_data', { diffs: [{ hashCode: 1, attributes: {}, children: [] }] })
  expect(typed(2)).not.toBe(title)
  expect(typed(3)).not.toBe(row)
})

test('an element stays the same one when it is described again', async () => {
  const [first, second] = page.state.children ?? []
  await say('diff_data', { diffs: [{ hashCode: 1, children: [word(4, 'B'), word(5, 'c'), word(3, 'a')] }] })
  expect(wordsIn(page)).toEqual(['B', 'c', 'a'])
  expect([page.state.children?.[0], page.state.children?.[2]]).toEqual([second, first])
  expect(page.state.node.attributes).toHaveProperty('width', 10)
})

test('elements with the same number stay apart, on two pages and side by side', async () => {
  const next = store.decode({ name: 'list', hashCode: 1, children: [word(3, 'x'), word(3, 'y')] })
  await say('diff_data', { diffs: [{ hashCode: 1, children: [word(3, 'x'), word(3, 'y'), word(3, 'z')] }] })
  expect([wordsIn(page), wordsIn(next)]).toEqual([
    ['a', 'b', undefined],
    ['x', 'y', 'z'],
  ])
  expect(new Set(next.state.children?.map(({ key }) => key)).size).toBe(3)
  await say('element_gc', [3])
  next.leave()
  await say('diff_data', { diffs: [word(3, 'A')] })
  expect(wordsIn(page)).toEqual(['A', 'b', undefined])
})

test('elements that the script no longer needs stay on the page, but receive no changes', async () => {
  await say('element_gc', [3, 'x', 4])
  await say('diff_data', { diffs: [word(3, 'late')] })
  expect(wordsIn(page)).toEqual(['a', 'b', undefined])
  const former = page.state.children?.[0]
  await say('diff_data', { diffs: [{ hashCode: 1, children: [word(3, 'new')] }] })
  expect(page.state.children?.[0]).not.toBe(former)
})
