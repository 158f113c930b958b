import { expect, test } from 'vitest'
import { Ticked } from './Ticked'

const row = (id: number, name = '') => ({ id, name })

test('rows are recognised by their ids, and stay in the order of ticking', () => {
  const ticked = new Ticked(({ id }: { id: number }) => id, [row(3)])
  const ids = () => [...ticked.state.ids]
  ticked.toggle(row(1))
  ticked.all([row(1, 'as another search gives it'), row(2)])
  expect(ids()).toEqual([3, 1, 2])
  expect(ticked.state.rows).toEqual([row(3), row(1), row(2)])
  ticked.all([row(1), row(2)])
  expect(ids()).toEqual([3])
  ticked.toggle(row(3))
  expect(ids()).toEqual([])
  ticked.all([row(4), row(5)])
  ticked.clear()
  expect(ticked.state.rows).toEqual([])
})
