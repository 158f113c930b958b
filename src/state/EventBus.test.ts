import { expect, it, vi } from 'vitest'
import { EventBus } from './EventBus'

class UnreadCounted {
  constructor(readonly count: number) {}
}
class ListsChanged {}

it('calls the listeners of the class of an event, but not synchronously', async () => {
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

it('does not call a listener that has unsubscribed, not even for earlier events', async () => {
  const bus = new EventBus()
  const late = vi.fn()
  bus.on(ListsChanged, () => leave())
  const leave = bus.on(ListsChanged, late)
  bus.fire(new ListsChanged())
  bus.fire(new ListsChanged())
  await Promise.resolve()
  expect(late).not.toHaveBeenCalled()
})
