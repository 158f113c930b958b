import { expect, test, vi } from 'vitest'
import type { SignerNode } from '../../../services/sign/SignerNode'
import { toasts } from '../../../ui_kit/toasts/toasts'
import { AddSignersController } from './AddSignersController'

const signer = (given: Partial<SignerNode>): SignerNode => ({
  ...{ empVhrId: 7, fullName: '', positionName: '', textProcessId: 1, children: [] },
  ...{ isCurrent: false, isPending: false, isSigned: false },
  ...given,
})

test.each([
  ['the last signer has the turn and stays last', { isCurrent: true }, true, false],
  ['the last signer has the turn', { isCurrent: true }, false, true],
  ['the last signer waits and stays last', { isPending: true }, true, true],
])('when %s', (_, last, keepLastSignerLast, canAdd) => {
  const shown = vi.spyOn(toasts, 'show').mockReturnValue(0)
  const order = new AddSignersController(
    {
      text: { textId: 7, title: 'Tờ trình' },
      signers: [signer({ isSigned: true }), signer(last)],
      parallelMode: false,
      keepLastSignerLast,
    },
    {} as never,
  )
  order.searchShown(true)
  expect([order.state.isSearching, shown.mock.calls.length === 0]).toEqual([canAdd, canAdd])
  shown.mockClear()
})
