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
  ['it is the turn of the last signer, who stays last', { isCurrent: true }, true, false],
  ['it is the turn of the last signer', { isCurrent: true }, false, true],
  ['the last signer is still waiting, and stays last', { isPending: true }, true, true],
])('whether people can add a signer when %s', (_, last, keepLastSignerLast, canAdd) => {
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
