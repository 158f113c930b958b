import { expect, test, vi } from 'vitest'
import type { SignerNode } from '../../../services/sign/SignerNode'
import { toasts } from '../../../ui_kit/toasts/toasts'
import { AddSignersController } from './AddSignersController'

const signer = (given: Partial<SignerNode>): SignerNode => ({
  ...{ empVhrId: 7, fullName: '', positionName: '', textProcessId: 1, children: [] },
  ...{ isCurrent: false, isPending: false, isSigned: false },
  ...given,
})

const orderOf = (signers: readonly SignerNode[], keepLastSignerLast: boolean, parallelMode = false) =>
  new AddSignersController(
    { text: { textId: 7, title: 'Tờ trình' }, signers, parallelMode, keepLastSignerLast },
    {} as never,
  )

test.each([
  ['it is the turn of the last signer, who stays last', { isCurrent: true }, true, false],
  ['it is the turn of the last signer', { isCurrent: true }, false, true],
  ['the last signer is still waiting, and stays last', { isPending: true }, true, true],
])('whether people can add a signer when %s', (_, last, keepLastSignerLast, canAdd) => {
  const shown = vi.spyOn(toasts, 'show').mockReturnValue(0)
  const order = orderOf([signer({ isSigned: true }), signer(last)], keepLastSignerLast)
  order.searchShown(true)
  expect([order.state.isSearching, shown.mock.calls.length === 0]).toEqual([canAdd, canAdd])
  shown.mockClear()
})

test.each([
  ['a single signer', []],
  ['a group', [signer({ empVhrId: 9 }), signer({ empVhrId: 10 })]],
])('nobody can be dropped onto a last step that has to stay as it is: %s', (_, children) => {
  const shown = vi.spyOn(toasts, 'show').mockReturnValue(0)
  const moved = signer({ empVhrId: 8 })
  const last = signer({ children })
  const order = orderOf([signer({ isCurrent: true }), moved, last], true, true)
  order.signerDropped(moved, { side: 'onto', target: children[0] ?? last })
  expect([order.hasChanges, shown.mock.calls.length]).toEqual([false, 1])
  shown.mockClear()
})
