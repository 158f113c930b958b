import { expect, test, vi } from 'vitest'
import { ApiClient } from '../../network/ApiClient'
import { ResponseCommon } from '../../network/envelopes'
import { DetailFileAttach } from '../../services/files/DetailFileAttach'
import { DetailSignModel } from '../../services/sign/DetailSignModel'
import { SignInfoModel } from '../../services/sign/SignInfoModel'
import type { TextToOpen } from '../../shared/signtext/TextToOpen'
import { registry } from '../../state/ServiceRegistry'
import { SignDetailController } from './SignDetailController'

registry.factory(ApiClient, () => ({}) as never)

/** Each time it is loaded, the text has the next of these states. */
async function openText(from: Partial<TextToOpen>, ...states: number[]) {
  const sign = {
    getSignDetail: vi.fn(async () => new DetailSignModel({ tabId: 1, stateSign: states.shift() })),
    getSignInfo: async () => new SignInfoModel(),
    getDetailAttachments: async () => new DetailFileAttach(),
    getAdditionalRequestHistory: async () => [],
    getWebSignInfo: async () => [],
    getRequestCaTypes: async () => [],
  }
  const pictures = { findProfileImages: () => new Promise(() => {}) }
  const text = new SignDetailController({ textId: 7, ...from }, sign as never, pictures as never)
  await text.loadRequested()
  const state = () => text.situation.state.value?.userProcessState
  return { text, sign, state, loaded: () => vi.waitFor(() => expect(text.detail.state.status).toBe('ready')) }
}

test('what a person has just done counts more than a reload', async () => {
  const { text, state, loaded } = await openText({}, 0, 0, 3)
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
  const below = await openText({}, 0, 4)
  const { text, sign } = await openText({}, 0, 4)
  text.signed('signed')
  await vi.waitFor(() => expect(below.state()).toBe(4))
  expect(below.sign.getSignDetail).toHaveBeenCalledTimes(2)
  expect(sign.getSignDetail).toHaveBeenCalledTimes(2)
})

test('nothing can be done with a text that was withdrawn while it was open', async () => {
  const { text, sign, state } = await openText({}, 0)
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
  ['to sign', { type: 1, userProcessState: 0 }, 4],
  ['of the person’s own', { type: 0, userProcessState: 2 }, 2],
  ['from a message', {}, 4],
])('a text %s knows what was done with it, unless its row speaks of the author', async (_, from, state) => {
  expect((await openText(from, 4)).state()).toBe(state)
})
