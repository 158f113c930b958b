import { expect, test, vi } from 'vitest'
import { ApiClient } from '../../network/ApiClient'
import { ResponseCommon } from '../../network/envelopes'
import { DetailFileAttach } from '../../services/files/DetailFileAttach'
import { FileModel } from '../../services/files/FileModel'
import { DetailSignModel } from '../../services/sign/DetailSignModel'
import { Pic } from '../../services/sign/Pic'
import { SignInfoModel } from '../../services/sign/SignInfoModel'
import type { OpenedText } from '../../services/sign/SignRepository'
import { signHome } from '../../shared/signlists/SignHomeController'
import { SignListsChangedEvent } from '../../shared/signlists/SignListsChangedEvent'
import { changing } from '../../shared/signtext/foundInText'
import type { TextToOpen } from '../../shared/signtext/TextToOpen'
import { eventBus } from '../../state/EventBus'
import { registry } from '../../state/ServiceRegistry'
import { SessionStore } from '../../state/Session'
import { SignDetailController } from './SignDetailController'

registry.factory(ApiClient, () => ({}) as never)

/** Opens a text. Each time it loads, the bank returns the next of these answers. */
async function openText(from: Partial<TextToOpen>, ...answers: Partial<DetailSignModel>[]) {
  const sign = {
    getSignDetail: vi.fn(async (_: OpenedText) => new DetailSignModel({ tabId: 1, ...answers.shift() })),
    getSignInfo: vi.fn(async () => new SignInfoModel()),
    getDetailAttachments: async () => new DetailFileAttach(),
    getAdditionalRequestHistory: async () => [],
    getWebSignInfo: async () => [],
    getRequestCaTypes: async () => [],
  }
  const pictures = { findProfileImages: () => new Promise(() => {}) }
  const text = new SignDetailController({ textId: 7, ...from }, sign as never, pictures as never)
  await text.loadRequested()
  const situation = () => text.situation.state.value
  const state = () => situation()?.userProcessState
  return {
    text,
    sign,
    situation,
    state,
    loaded: () => vi.waitFor(() => expect(text.detail.state.status).toBe('ready')),
  }
}

const toDo = { stateSign: 0 }
const inCharge = (id: number) => ({ ...toDo, pic: [new Pic({ ids: [id] })] })
const done = { stateSign: 4 }

test('what a person has just done counts more than an outdated answer', async () => {
  const { text, sign, state, loaded } = await openText(
    {},
    toDo,
    toDo,
    toDo,
    { ...inCharge(SessionStore.current.user.employeeId), signLevel: 2 },
    { stateSign: 3 },
  )
  text.signed('signed')
  expect(state()).toBe(4)
  await loaded()
  expect(state()).toBe(4)
  // The event names no text, so any text may have changed.
  eventBus.fire(new SignListsChangedEvent())
  await vi.waitFor(() => expect(sign.getSignDetail).toHaveBeenCalledTimes(3))
  await loaded()
  expect(state()).toBe(4)
  // Now the answer says that it is the person's turn again.
  await text.loadRequested()
  expect(state()).toBe(0)
  // Nobody knows whether the signature has counted, until the text has loaded.
  text.signed('changed')
  expect(state()).toBeUndefined()
  await loaded()
  expect(state()).toBe(3)
})

test.each(['refused', 'unclear'] as const)(
  'after a call that was %s, the buttons stay while the text reloads',
  async (kind) => {
    const { text, state } = await openText({}, toDo, done)
    const states = new Set([state()])
    text.situation.subscribe(() => states.add(state()))
    changing({ textId: 7, title: '' }).changed(kind)
    await vi.waitFor(() => expect(state()).toBe(4))
    expect([...states]).toEqual([0, 4])
  },
)

test('people sign the text that they have read, even if it has reloaded since', async () => {
  const titled = (title: string) => ({ ...toDo, title })
  const { text, sign, loaded } = await openText({}, titled('A'), titled('B'), titled('B'), titled('B'))
  const files = new DetailFileAttach({ textAttachment: [new FileModel({ attachId: 2 })] })
  sign.getDetailAttachments = async () => files
  await text.loadRequested()
  // The person has corrected a comment, for example. They may still not have noticed the new content.
  text.changed()
  await loaded()
  expect(text.signing.state.text).toMatchObject({ detail: { title: 'A' }, files: { textAttachment: [] } })
  // Now the person is told of the change, and signs the new content next.
  text.signed('changed')
  await vi.waitFor(() => expect(text.signing.state.text).toMatchObject({ detail: { title: 'B' }, files }))
})

test('if two devices have inverted a mark, the value of the bank counts', async () => {
  const { text, sign, loaded } = await openText({ type: 3 }, { importantMark: 0 }, { importantMark: 0 })
  const markImportant = vi.fn()
  Object.assign(sign, { markImportant })
  await text.importanceToggled()
  await loaded()
  expect(markImportant).toHaveBeenCalledOnce()
  expect(text.detail.state.value?.importantMark).toBe(0)
})

test('an action on a text counts on all pages that show it', async () => {
  const below = await openText({}, toDo, done)
  const { text, sign } = await openText({}, toDo, done)
  text.signed('signed')
  await vi.waitFor(() => expect(below.state()).toBe(4))
  expect(below.sign.getSignDetail).toHaveBeenCalledTimes(2)
  expect(sign.getSignDetail).toHaveBeenCalledTimes(2)
})

test('the lists reload if they still show a text where it no longer is', async () => {
  const outOfDate = vi.spyOn(signHome(), 'outOfDate')
  const reloads = async ({ text }: Awaited<ReturnType<typeof openText>>) => {
    outOfDate.mockClear()
    await text.loadRequested()
    return outOfDate.mock.calls.length
  }
  const toSign = { type: 1, subType: -10, userProcessState: 0 }
  const opened = await openText(toSign, toDo, done, done)
  expect(await reloads(opened)).toBe(1)
  expect(await reloads(opened)).toBe(0)
  const own = { type: 0, subType: 2, userProcessState: 2 }
  expect(await reloads(await openText(own, { state: 2 }, { state: 1 }))).toBe(1)
  // A question to the person doesn't depend on their own step.
  const question = await openText({ ...toSign, subType: -70, textSignNextId: 7 }, toDo, done)
  expect(await reloads(question)).toBe(0)
  const opinionSign = [{ textProcessId: 7, state: 80 }]
  question.sign.getSignInfo.mockResolvedValue(SignInfoModel.fromJson({ opinionSign }))
  expect(await reloads(question)).toBe(1)

  const cause = new ResponseCommon({ errorCode: '1234' })
  opened.sign.getSignDetail.mockRejectedValueOnce(new Error('error get', { cause }))
  expect(await reloads(opened)).toBe(1)
})

test('nothing can be done with a text that was withdrawn while it was open', async () => {
  const { text, sign, state } = await openText({}, toDo)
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
  ['to sign', { type: 1 }, { stateSign: 4, state: 1 }, 4],
  ['of the person’s own', { type: 0 }, { stateSign: 0, state: 2 }, 2],
  ['from a message', {}, { stateSign: 4 }, 4],
])('a text %s takes its state from each new answer', async (_, from, answer, state) => {
  const opened = await openText(from, { stateSign: 1, state: 1 }, answer)
  expect(opened.state()).toBe(1)
  await opened.text.loadRequested()
  expect(opened.state()).toBe(state)
})

test.each([
  ['that was still to come', { type: 1, subType: -99 }, [true, true, false]],
  ['that an assistant had to review', { type: 6, subType: 10 }, [false, false]],
  ['whose form the person has checked', { type: 4, subType: 4, userProcessState: 4 }, [false, false]],
])('a text %s can be signed as soon as it is the person’s turn', async (_, from, isBefore) => {
  const person = SessionStore.current.user.employeeId
  const { text, sign, situation } = await openText(
    from,
    inCharge(person + 1),
    inCharge(person),
    inCharge(person),
  )
  expect(situation()).toMatchObject(from)
  await text.loadRequested()
  expect(situation()).toMatchObject({ type: 1, subType: -10, requests: [] })
  expect(sign.getSignDetail.mock.calls.map(([asked]) => asked.isBefore)).toEqual(isBefore)
  // After the signature it is the next person's turn. The text doesn't return to its former list.
  sign.getSignDetail.mockResolvedValue(new DetailSignModel({ ...inCharge(person + 1), stateSign: 4 }))
  await text.loadRequested()
  expect(situation()).toMatchObject({ type: 1, userProcessState: 4 })
})

test('asks for an opinion until it was given, here or elsewhere, and again for the next question', async () => {
  const { text, sign, situation } = await openText({
    type: 1,
    subType: -70,
    textSignNextId: 7,
    askOpinion: 'A?',
  })
  expect(situation()?.question).toEqual({ textSignNextId: 7, askOpinion: 'A?' })
  const { employeeId: empVhrId } = SessionStore.current.user
  const given = { textProcessId: 7, empVhrId, state: 80 }
  const ofOthers = { textProcessId: 8, empVhrId: empVhrId + 1, state: 70 }
  const asked = { textProcessId: 9, empVhrId, state: 70, assignerComment: 'B?' }
  const loadWith = (...opinionSign: object[]) => {
    sign.getSignInfo.mockResolvedValue(SignInfoModel.fromJson({ opinionSign }))
    return text.loadRequested()
  }
  await loadWith(given, ofOthers)
  expect(situation()?.question).toBeNull()
  await loadWith(given, ofOthers, asked)
  expect(situation()?.question).toEqual({ textSignNextId: 9, askOpinion: 'B?' })
  text.acted({ userProcessState: 0, answeredId: 9 })
  expect(situation()?.question).toBeNull()
})

test('a list opens its next text only when the person is done with this one', async () => {
  const { text } = await openText({}, toDo)
  const doneIds: unknown[] = []
  const leave = eventBus.on(SignListsChangedEvent, (event) => doneIds.push(event.doneIds))
  text.changed()
  text.signed('changed')
  text.signed('rejected')
  await null
  leave()
  expect(doneIds).toEqual([[], [], [7]])
})
