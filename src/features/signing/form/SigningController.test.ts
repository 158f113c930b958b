import { beforeEach, expect, test, vi } from 'vitest'
import { ApiClient } from '../../../network/ApiClient'
import { ResponseCommon, SignErrorDataMessage } from '../../../network/envelopes'
import { Outcome } from '../../../network/Outcome'
import { RequestException } from '../../../network/RequestException'
import { DetailFileAttach } from '../../../services/files/DetailFileAttach'
import { FileModel } from '../../../services/files/FileModel'
import { DetailSignModel, SignPerson } from '../../../services/sign/DetailSignModel'
import { DigitalSignBodyParams } from '../../../services/sign/DigitalSignBodyParams'
import { Pic } from '../../../services/sign/Pic'
import { SignOptionChoice } from '../../../services/sign/SignConfiguration'
import { DigitalSignInfoModel, SignInfoModel } from '../../../services/sign/SignInfoModel'
import { SignRepository } from '../../../services/sign/SignRepository'
import { BackgroundSigning } from '../../../shared/signlists/BackgroundSigning'
import { SignListsChangedEvent } from '../../../shared/signlists/SignListsChangedEvent'
import { eventBus } from '../../../state/EventBus'
import { registry } from '../../../state/ServiceRegistry'
import { SessionStore } from '../../../state/Session'
import { toasts } from '../../../ui_kit/toasts/toasts'
import { deviceWays, type SignWithDevice } from './deviceWays'
import { SigningController } from './SigningController'
import type { ToSign } from './ToSign'
import { SignType } from './waysToSign'

const options = [
  { key: 2, value: 'Đồng ý' },
  { key: 3, value: 'Có ý kiến', required: true },
]
const [agreed, commented] = SignOptionChoice.listFromJson(options) as [SignOptionChoice, SignOptionChoice]
registry.factory(
  ApiClient,
  () => ({ ask: async () => [{ signType: 0, signOption: options }], post: async () => {} }) as never,
)
vi.mock('../../../platform/closeKeyboard', () => ({ closeKeyboard() {} }))
const device = vi.hoisted(() => ({ isTablet: false }))
vi.mock('../../../ui_kit/look/layout', () => ({ isTabletLayout: () => device.isTablet }))

const filesWith = (changes: object = {}) => {
  const file = new FileModel({ attachId: 2, name: 'Phụ lục.pdf', path: 'a' })
  return new DetailFileAttach({ textAttachment: [file.with(changes)] })
}

const title = 'Tờ trình'
const text = {
  ...{ detail: new DetailSignModel({ textId: 7, tabId: 3, title }), files: filesWith() },
  ...{ type: 3, userProcessState: 0, requestCaTypes: [], isReject: false },
}
const ticked = { type: 1, textIds: [7, 9], signType: 0 }
const list = { search: new DigitalSignBodyParams({ tabId: 7 }), count: 12, hasGrown: async () => false }

function openForm(toSign: ToSign, answer = done) {
  const answered = vi.fn(answer)
  const repository = {
    approve: answered,
    approveMultipleSign: answered,
    approveAll: answered,
    reject: answered,
    findSignType: async () => [3],
  }
  const form = new SigningController(toSign, repository as never)
  const ended = vi.fn()
  form.onNotice(ended)
  return { form, answered, ended }
}

const told = () => vi.mocked(toasts.show).mock.calls.map(([{ message }]) => message)

const lookAtText = vi.spyOn(SignRepository.prototype, 'getSignDetail')
const lookAtFiles = vi.spyOn(SignRepository.prototype, 'getDetailAttachments')

beforeEach(() => {
  device.isTablet = false
  lookAtText.mockResolvedValue(new DetailSignModel({ tabId: 3, title }))
  lookAtFiles.mockResolvedValue(filesWith())
  vi.spyOn(toasts, 'show').mockReturnValue(0)
  vi.mocked(toasts.show).mockClear()
  SessionStore.begin()
})

async function done() {
  return new SignErrorDataMessage()
}
const failing = (error: Error) => () => Promise.reject(error)
const refused = (errorCode: string) =>
  failing(new Error('error get', { cause: new ResponseCommon({ errorCode, message: 'M', data: '' }) }))
const late = failing(new RequestException(0, '', null))
const offline = failing(new RequestException(1, '', null))

/** If `notice` is null, the form stays open. The input is kept until the bank has received it. */
test.each<[string, ToSign, typeof done, object | null, 'toast' | 'form']>([
  ['signed', text, done, { outcome: 'signed' }, 'toast'],
  ['not answered', text, late, {}, 'toast'],
  ['sent offline', text, offline, null, 'toast'],
  ['refused', text, refused('ICA-19'), null, 'form'],
  ['signed by somebody else', text, refused('4002'), { outcome: 'changed' }, 'toast'],
  ['several, signed', ticked, done, { outcome: 'signed' }, 'toast'],
  ['several, not answered', ticked, late, { outcome: 'changed' }, 'toast'],
  ['several, changed meanwhile', ticked, refused('4001'), { outcome: 'changed' }, 'toast'],
  ['a list, signed', list, done, { outcome: 'signed' }, 'toast'],
  ['a list, refused', list, refused('999'), null, 'form'],
])('closes the form or keeps it open: %s', async (_, toSign, answer, notice, place) => {
  const { form, ended } = openForm(toSign, answer)
  if (toSign === ticked) form.wayChosen(3)
  form.commentChanged(' ok ')
  form.answerChosen(agreed)
  await form.signRequested()
  expect(ended.mock.calls).toEqual(notice ? [[notice]] : [])
  expect(told()).toHaveLength(place === 'form' ? 0 : 1)
  expect(form.state.error?.message).toBe(place === 'toast' ? undefined : 'M')
  const next = openForm(toSign).form.state
  expect([next.comment, next.answer]).toEqual(answer === done ? ['', null] : [' ok ', agreed])
})

test('keeps a comment for its texts until they are signed, even if that happens late', async () => {
  const ways = deviceWays as Record<number, SignWithDevice>
  const withCloud = vi.spyOn(ways, SignType.viettelCloudCA).mockResolvedValue(new Outcome('unclear'))
  const { form, ended } = openForm(ticked)
  form.commentChanged('ok')
  await form.signRequested()
  expect(ended.mock.calls).toEqual([[{ outcome: 'changed' }]])
  form.dispose()
  const together = (...textIds: number[]) => openForm({ ...ticked, textIds }).form
  const others = together(11, 12)
  expect([others, together(11, 9), openForm(text).form].map(({ state }) => state.comment)).toEqual([
    '',
    'ok',
    '',
  ])
  others.commentChanged('Khác')
  const [, , signedLate] = withCloud.mock.lastCall ?? []
  signedLate?.(new SignErrorDataMessage({ message: '2/2 văn bản' }))
  expect(told().at(-1)).toContain('2/2 văn bản')
  expect([together(7, 9), together(11)].map(({ state }) => state.comment)).toEqual(['', 'Khác'])
  withCloud.mockRestore()
})

test('follows a job in the background; without an answer or after a refusal, asks the bank whether there is one', async () => {
  const started = vi.spyOn(BackgroundSigning.prototype, 'started').mockReturnValue()
  const checked = vi.spyOn(BackgroundSigning.prototype, 'checked').mockResolvedValue()
  await openForm(list, refused('4002')).form.signRequested()
  await openForm(list, late).form.signRequested()
  // The bank may be working on an earlier list. So people aren't told that it has started to sign this one.
  expect(started).not.toHaveBeenCalled()
  expect(checked.mock.calls).toEqual([[{ untilKnown: false }], [{ untilKnown: true }]])
  SessionStore.current.accountType = 'bank'
  const { form } = openForm(list, done)
  form.wayChosen(SignType.intrustCA)
  await form.signRequested()
  expect([started.mock.calls.length, checked.mock.calls.length]).toEqual([0, 3])
  await openForm(list, done).form.signRequested()
  expect([started.mock.calls.length, checked.mock.calls.length]).toEqual([1, 3])
})

test('sends nothing without the required answer and comment', async () => {
  const { form, answered } = openForm(text, done)
  await form.signRequested()
  expect(form.state.error?.errorCode).toBe('3636')
  form.answerChosen(commented)
  form.commentChanged('   ')
  await form.signRequested()
  expect(form.state.error?.errorCode).toBe('3737')
  await form.rejectRequested()
  expect(form.state).toMatchObject({ isCommentMissing: true, error: null })
  form.commentChanged('x'.repeat(1901))
  await form.signRequested()
  await form.rejectRequested()
  expect(answered).not.toHaveBeenCalled()
  form.commentChanged(' x ')
  await Promise.all([form.signRequested(), form.signRequested()])
  expect(answered.mock.calls).toEqual([[{ signType: 1, comment: 'x', voteResult: 3, files: [], textId: 7 }]])
})

test('signs only in the way that the form has shown', async () => {
  const detail = new DetailSignModel({ textId: 7, tabId: 1, title })
  const { form, answered } = openForm({ ...text, detail }, done)
  form.answerChosen(agreed)
  // The first press only loads the possible ways. People have to see them before they sign.
  await form.signRequested()
  expect([answered.mock.calls.length, told().length]).toEqual([0, 1])
  await form.signRequested()
  expect(answered).toHaveBeenCalledWith(expect.objectContaining({ signType: 3 }))
})

test('signs nothing that the person has not seen: neither the next step of a text nor new texts in a list', async () => {
  const { employeeId } = SessionStore.current.user
  const next = new DetailSignModel({ tabId: 1, stateSign: 0, pic: [new Pic({ ids: [employeeId] })] })
  lookAtText.mockResolvedValue(next)
  const forms = [text, { ...text, isReject: true }, { ...ticked, type: 3 }]
  for (const toSign of [...forms, { ...list, hasGrown: async () => true }]) {
    const { form, answered, ended } = openForm(toSign)
    if ('textIds' in toSign) form.wayChosen(SignType.signRemote)
    form.answerChosen(agreed)
    form.commentChanged('ok')
    await (toSign === forms[1] ? form.rejectRequested() : form.signRequested())
    expect(answered).not.toHaveBeenCalled()
    expect(ended).toHaveBeenCalledWith({ outcome: 'changed' })
  }
  expect(told()).toHaveLength(4)
})

test.each<[string, Partial<DetailSignModel>, object]>([
  ['title', { title: 'Tờ trình sửa đổi' }, {}],
  ['description', { description: 'Tăng 5%' }, {}],
  ['attached file', {}, { attachId: 3 }],
])(
  'a text with another %s is neither signed nor rejected before the person has seen it',
  async (_, now, file) => {
    const newer = { ...text, detail: text.detail.with(now), files: filesWith(file) }
    lookAtText.mockResolvedValue(newer.detail)
    lookAtFiles.mockResolvedValue(newer.files)
    for (const isReject of [false, true]) {
      const press = async (shown: typeof text) => {
        const { form, answered, ended } = openForm({ ...shown, isReject })
        // If nothing was signed, the next form still has the comment.
        form.commentChanged(form.state.comment || 'ok')
        form.answerChosen(agreed)
        await (isReject ? form.rejectRequested() : form.signRequested())
        return [answered.mock.calls.length, ended.mock.lastCall]
      }
      // People may press twice before the screen has loaded the new text.
      for (const shown of [text, text]) expect(await press(shown)).toEqual([0, [{ outcome: 'changed' }]])
      expect(await press(newer)).toEqual([1, [{ outcome: isReject ? 'rejected' : 'signed' }]])
    }
  },
)

test.each([
  ['a text counts as signed if the browser has only repeated the call', 'ok', 0, [[{ outcome: 'signed' }]]],
  ['a text does not count as signed if it has another comment', 'khác', 0, []],
  ['a text does not count as signed if another device had signed it before', 'ok', 2, []],
])('after a refusal, %s', async (_, textComment, stateBefore, calls) => {
  const { employeeId } = SessionStore.current.user
  const step = new DigitalSignInfoModel({ empVhrId: employeeId, state: 4, textComment })
  vi.spyOn(SignRepository.prototype, 'getSignInfo').mockResolvedValueOnce(
    new SignInfoModel({ approvalSign: [step] }),
  )
  lookAtText.mockResolvedValue(text.detail.with({ stateSign: 2 }))
  lookAtText.mockResolvedValueOnce(text.detail.with({ stateSign: stateBefore }))
  const { form, ended } = openForm(text, refused('4006'))
  form.answerChosen(agreed)
  form.commentChanged('ok')
  await form.signRequested()
  expect(ended.mock.calls).toEqual(calls)
})

test('closes the form of a text that was handled elsewhere', async () => {
  const [one, several] = [openForm(text), openForm(ticked)]
  for (const doneIds of [[], [9], [7]]) eventBus.fire(new SignListsChangedEvent(7, doneIds))
  await vi.waitFor(() => expect(one.ended.mock.calls).toEqual([[{}]]))
  expect(several.ended).not.toHaveBeenCalled()
})

test.each<[string, () => Promise<DetailFileAttach>]>([
  ['a file that a colleague has signed', async () => filesWith({ path: 'signed', fileSize: 9 })],
  ['files that can’t be loaded', late],
  ['files with other numbers each time', async () => filesWith({ attachId: lookAtFiles.mock.calls.length })],
])('a text counts as unchanged with other spaces and %s', async (_, answer) => {
  lookAtText.mockResolvedValue(new DetailSignModel({ tabId: 3, title: ' Tờ  trình' }))
  lookAtFiles.mockImplementation(answer)
  const { form, ended } = openForm(text)
  form.answerChosen(agreed)
  await form.signRequested()
  expect(ended).toHaveBeenCalledWith({ outcome: 'signed' })
})

test.each<[string, () => Promise<DetailSignModel>]>([
  ['no answer comes', () => new Promise(() => {})],
  ['a gateway answers', () => Promise.reject(new RequestException(3, 'status 502', null))],
  ['the answer can’t be read', async () => DetailSignModel.fromJson({ textId: 'x' })],
])('sends nothing before the bank has returned the present texts: %s', async (_, answer) => {
  vi.useFakeTimers()
  for (const toSign of [text, ticked]) {
    lookAtText.mockImplementation(answer)
    const { form, answered, ended } = openForm(toSign)
    if (toSign === ticked) form.wayChosen(SignType.signRemote)
    form.answerChosen(agreed)
    form.commentChanged('ok')
    const pressed = form.signRequested()
    await vi.advanceTimersByTimeAsync(10_000)
    await pressed
    expect([answered, ended].map(({ mock }) => mock.calls.length)).toEqual([0, 0])
    expect(form.state).toMatchObject({ comment: 'ok', error: { errorCode: '408' } })

    lookAtText.mockResolvedValue(new DetailSignModel({ tabId: toSign.type, title }))
    await form.signRequested()
    expect(ended).toHaveBeenCalledWith({ outcome: 'signed' })
  }
  vi.useRealTimers()
})

test('waits longer for many texts, as long as their answers keep coming', async () => {
  vi.useFakeTimers()
  lookAtText.mockImplementation(async ({ textId }) => {
    await new Promise((resolve) => setTimeout(resolve, textId * 2000))
    return text.detail
  })
  const { form, answered } = openForm({ ...ticked, textIds: [4, 8, 12] })
  form.wayChosen(SignType.signRemote)
  void form.signRequested()
  await vi.advanceTimersByTimeAsync(24_000)
  expect(answered).toHaveBeenCalledOnce()
  vi.useRealTimers()
})

test('the last signer does not choose an answer: the first one counts', async () => {
  const signFinalEmp = new SignPerson({ employeeId: SessionStore.current.user.employeeId })
  const detail = new DetailSignModel({ textId: 7, tabId: 3, title, signFinalEmp })
  const { form, answered } = openForm({ ...text, type: 1, detail }, done)
  await form.signRequested()
  expect(answered).toHaveBeenCalledWith(expect.objectContaining({ voteResult: 2 }))
})

test('after a rejection without an answer, the message has the numbers for the help desk', async () => {
  const { form, ended } = openForm({ ...text, isReject: true }, late)
  form.commentChanged(' Sai số ')
  await form.rejectRequested()
  expect(ended).toHaveBeenCalledWith({})
  expect(told()[0]).toMatch(/\(1\)\(0\)\n7 - Tờ trình$/)
})
