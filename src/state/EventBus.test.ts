import { expect, it, vi } from 'vitest'
import { EventBus } from './EventBus'

class UnreadCounted {
  constructor(readonly count: number) {}
}
class ListsChanged {}

it('brings an event to the listeners of its class, after the present step', async () => {
  const bus = new EventBus()
  const [counted, changed] = [vi.fn(), vi.fn()]
  bus.on(UnreadCounted, counted)
  bus.on(ListsChanged, changed)
  bus.fire(new UnreadCounted(3))
  expect(counted).not.toHaveBeenCalled()
  await Promise.resolve()
  expect(counted.mock.calls).toEqual([[new UnreadCounted(3)]])
  expect(changed).not.toHaveBeenCalled()
})

it('brings nothing to a listener that has left, not even what was fired before', async () => {
  const bus = new EventBus()
  const late = vi.fn()
  bus.on(ListsChanged, () => leave())
  const leave = bus.on(ListsChanged, late)
  bus.fire(new ListsChanged())
  bus.fire(new ListsChanged())
  await Promise.resolve()
  expect(late).not.toHaveBeenCalled()
})
