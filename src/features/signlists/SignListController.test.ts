import { expect, test, vi } from 'vitest'
import { ApiClient } from '../../network/ApiClient'
import { ResponseCommon } from '../../network/envelopes'
import { DetailSignModel } from '../../services/sign/DetailSignModel'
import { DigitalSignModel } from '../../services/sign/DigitalSignModel'
import type { OpenedText, SignRepository } from '../../services/sign/SignRepository'
import { emptyFilter } from '../../services/sign/signListRequest'
import { SignListsChangedEvent } from '../../shared/signlists/SignListsChangedEvent'
import { eventBus } from '../../state/EventBus'
import { registry } from '../../state/ServiceRegistry'
import { SessionStore } from '../../state/Session'
import { SignListController } from './SignListController'

registry.singleton(ApiClient, {} as ApiClient)
const refusal = (errorCode: string) => new Error('error', { cause: new ResponseCommon({ errorCode }) })

/** The state of each text, or the error of its call. */
const answers: Readonly<Record<number, number | Error>> = {
  1: 0,
  2: 4,
  3: 2,
  4: refusal('4001'),
  5: refusal('500'),
  6: new TypeError('Failed to fetch'),
}

const device = vi.hoisted(() => ({ isTablet: false }))
vi.mock('../../ui_kit/look/layout', () => ({ isTabletLayout: () => device.isTablet }))

test('after a refusal, only texts that may still be waiting stay ticked', async () => {
  const getSignTypes = vi.fn(async () => 0)
  const repository = {
    getSignTypes,
    getSignHomeList: async () => ({ rows: [] }),
    async getSignDetail({ textId }: OpenedText) {
      const answer = answers[textId]
      if (typeof answer !== 'number') throw answer
      return new DetailSignModel({ textId, stateSign: answer })
    },
  }
  const search = { tabId: 1, states: [-10], mediaType: 5, keyword: '', filter: emptyFilter }
  const selection = new SignListController(search, repository as unknown as SignRepository)
  selection.ticked.all(Object.keys(answers).map((id) => new DigitalSignModel({ textId: Number(id) })))
  SessionStore.current.multiSignBatchSize = 2
  await selection.signingRequested()
  expect(await selection.signed()).toBe(false)
  expect(selection.ticked.state.ids.size).toBe(6)
  await selection.signingRequested()
  expect(await selection.signed('changed')).toBe(false)
  expect([...selection.ticked.state.ids]).toEqual([1, 5, 6])

  // The bank may already refuse before the form opens.
  selection.ticked.toggle(new DigitalSignModel({ textId: 2 }))
  getSignTypes.mockRejectedValueOnce(refusal('4001'))
  expect(await selection.signingRequested()).toBeNull()
  expect([...selection.ticked.state.ids]).toEqual([1, 5, 6])

  // A text that was opened over the selection is checked, too. It may have been signed there, or only read.
  selection.ticked.toggle(new DigitalSignModel({ textId: 2 }))
  for (const textId of [1, 2]) eventBus.fire(new SignListsChangedEvent(textId))
  await vi.waitFor(() => expect([...selection.ticked.state.ids]).toEqual([1, 5, 6]))

  // Texts that were signed together, but late, are also checked. If the event names no text, all ticked texts are
  // checked.
  for (const event of [new SignListsChangedEvent(null, [2, 5]), new SignListsChangedEvent()]) {
    selection.ticked.toggle(new DigitalSignModel({ textId: 2 }))
    eventBus.fire(event)
    await vi.waitFor(() => expect([...selection.ticked.state.ids]).toEqual([1, 5, 6]))
  }

  // Phones sign as many texts as the bank accepts at once, tablets all of them.
  expect(await selection.signingRequested()).toMatchObject({ textIds: [1, 5] })
  expect(await selection.signed('signed')).toBe(false)
  expect([...selection.ticked.state.ids]).toEqual([6])
  device.isTablet = true
  selection.ticked.all([7, 8].map((textId) => new DigitalSignModel({ textId })))
  expect(await selection.signingRequested()).toMatchObject({ textIds: [6, 7, 8] })
  expect(await selection.signed('signed')).toBe(true)
})
