import { expect, test, vi } from 'vitest'
import { ApiClient } from '../../network/ApiClient'
import { ResponseCommon } from '../../network/envelopes'
import { DetailFileAttach } from '../../services/files/DetailFileAttach'
import { DetailSignModel } from '../../services/sign/DetailSignModel'
import { SignInfoModel } from '../../services/sign/SignInfoModel'
import { registry } from '../../state/ServiceRegistry'
import { SignDetailController } from './SignDetailController'

registry.factory(ApiClient, () => ({}) as never)

/** Each time it is loaded, the text has the next of these states. */
async function openText(userProcessState: number | null, ...states: number[]) {
  const sign = {
    getSignDetail: vi.fn(async () => new DetailSignModel({ tabId: 1, stateSign: states.shift() })),
    getSignInfo: async () => new SignInfoModel(),
    getDetailAttachments: async () => new DetailFileAttach(),
    getAdditionalRequestHistory: async () => [],
    getWebSignInfo: async () => [],
    getRequestCaTypes: async () => [],
  }
  const pictures = { findProfileImages: () => new Promise(() => {}) }
  const text = new SignDetailController({ textId: 7, userProcessState }, sign as never, pictures as never)
  await text.loadRequested()
  const state = () => text.situation.state.value?.userProcessState
  return { text, sign, state, loaded: () => vi.waitFor(() => expect(text.detail.state.status).toBe('ready')) }
}

test('what a person has just done counts more than a reload', async () => {
  const { text, state, loaded } = await openText(0, 0, 0, 3)
  text.signed('signed')
  expect(state()).toBe(4)
  await loaded()
  expect(state()).toBe(4)
  // Nobody knows whether it counted, until the text tells it.
  text.signed('changed')
  expect(state()).toBeUndefined()
  await loaded()
  expect(state()).toBe(3)
})

test('what was done with a text counts wherever else it is open', async () => {
  const below = await openText(0, 0, 4)
  const { text, sign } = await openText(0, 0, 4)
  text.signed('signed')
  await vi.waitFor(() => expect(below.state()).toBe(4))
  expect(below.sign.getSignDetail).toHaveBeenCalledTimes(2)
  expect(sign.getSignDetail).toHaveBeenCalledTimes(2)
})

test('nothing can be done with a text that was withdrawn while it was open', async () => {
  const { text, sign, state } = await openText(0, 0)
  const failsWith = async (errorCode: string) => {
    const cause = new ResponseCommon({ errorCode, message: 'Đã thu hồi' })
    sign.getSignDetail.mockRejectedValueOnce(new Error('error get', { cause }))
    await text.loadRequested()
  }
  await failsWith('500')
  expect([state(), text.refusal]).toEqual([0, null])
  await failsWith('4001')
  expect([state(), text.refusal?.message]).toEqual([undefined, 'Đã thu hồi'])
})

test.each([
  [null, 2, 2],
  [0, 1, 0],
  [0, -99, -99],
])('opened with state %s, for a text in state %i, it is %i', async (given, stateSign, state) => {
  expect((await openText(given, stateSign)).state()).toBe(state)
})
