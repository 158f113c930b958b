import { expect, test } from 'vitest'
import { refusalOf } from '../src/network/refusalOf'
import { DocumentRepository } from '../src/services/documents/DocumentRepository'
import { PromulgateInfo } from '../src/services/documents/PromulgateInfo'
import { PromulgationRepository } from '../src/services/documents/PromulgationRepository'
import { SignRepository } from '../src/services/sign/SignRepository'
import { TextActionRepository } from '../src/services/sign/TextActionRepository'
import { startTestBank } from './testBank'

const bank = startTestBank()
const refused = (call: Promise<unknown>) =>
  call.then(
    () => 'done',
    (error) => refusalOf(error)?.code ?? `${error}`,
  )

const files: never[] = []
const ask = (textId: number, advisorIds: readonly number[], autoReview = false) =>
  new TextActionRepository().askOpinion({ textId, opinionContent: 'Xem', advisorIds, autoReview, files })
const answer = (textSignNextId: number, textId = 9021) =>
  new TextActionRepository().giveOpinion({ textId, textSignNextId, opinion: 'ok' })
const assign = (assistantId: number) =>
  new TextActionRepository().changeAssistant({ textId: 9007, assistantId, comment: '' })
const askForPapers = () =>
  new TextActionRepository().requestAdditional({ textId: 9007, reason: 'A', completedDate: '2024-03-20' })
const correct = (processId: number) =>
  new TextActionRepository().updateComment({ comment: 'ok', processId, filesCommentSignDTOS: [] })
const promulgate = () =>
  new PromulgationRepository().promulgateManual(
    new PromulgateInfo({ textId: 9022, title: 'A', registerNumber: '27', sTypeId: 2 }),
  )

test.each<[string, string, () => Promise<unknown>, string]>([
  ['yen.chu', 'asks about a text of others', () => ask(9007, [1001]), '1234'],
  ['tung.mac', 'opens a text that waits for others', () => ask(9021, [1001]), '400'],
  ['hung.dinh', 'answers for somebody else', () => answer(7), '400'],
  [
    'hung.dinh',
    'sees the files of a question to others',
    () => new TextActionRepository().getOpinionFiles(9021),
    '400',
  ],
  ['tung.mac', 'asks for papers for his own text', askForPapers, '400'],
  ['quan.trinh', 'hands a text to somebody who assists nobody', () => assign(1001), '400'],
  [
    'anna.b',
    'asks who assists the general director',
    () => new TextActionRepository().getAssistants(1007),
    '400',
  ],
  ['tung.mac', 'corrects what another person said', () => correct(90_080), '400'],
  ['anna.b', 'promulgates her own text', promulgate, '403'],
  [
    'anna.b',
    'refuses to promulgate it',
    () => new PromulgationRepository().rejectPromulgate(9022, 'A'),
    '403',
  ],
  [
    'thuy.vu',
    'deletes a document of others',
    () => new DocumentRepository().deleteDocuments([5008]),
    'DOCUMENT_DELETE_VIOLATION',
  ],
  [
    'anna.b',
    'deletes a document with a mission',
    () => new DocumentRepository().deleteDocuments([5014]),
    'DOCUMENT_HAS_MISSION',
  ],
  [
    'anna.b',
    'marks a document that she doesn’t follow',
    () => new DocumentRepository().markImportant([5011], true),
    '403',
  ],
  [
    'anna.b',
    'sends a document to A05 that answers no letter',
    () => new DocumentRepository().sendDocument(5013),
    '403',
  ],
])('refused: %s %s', async (person, _, call, code) => {
  await bank.signIn(person)
  expect(await refused(call())).toBe(code)
})

test('a question reaches its advisor, who can answer it only once', async () => {
  const texts = new TextActionRepository()
  const opinions = async () =>
    (await new SignRepository().getSignInfo({ textId: 9021, isBefore: false })).opinionSign.map(
      (each) => each.assignerComment,
    )
  await bank.signIn('tung.mac')
  expect(await texts.getOpinionFiles(9021)).toHaveLength(2)
  await answer(7)
  expect(await refused(answer(7))).toBe('400')
  await bank.signIn('hung.dinh')
  await ask(9021, [1001])
  expect(await opinions()).toEqual(['ok', 'Xem'])
})

const stateOf = async (textId: number) =>
  (await new SignRepository().getSignDetail({ textId, isBefore: false })).stateSign

test.each([
  [true, 4],
  [false, 0],
])(
  'people who are asked find the text, and their last answer can end the review: %s',
  async (autoReview, state) => {
    await bank.signIn('quan.trinh')
    await ask(9007, [1001, 1002], autoReview)
    for (const [index, person] of ['anna.b', 'thuy.vu'].entries()) {
      await bank.signIn('quan.trinh')
      expect(await stateOf(9007)).toBe(0)
      const { user } = await bank.signIn(person)
      expect(user.tabList.map(({ id }) => id)).toContain(1)
      const { opinionSign } = await new SignRepository().getSignInfo({ textId: 9007, isBefore: false })
      await answer(opinionSign[index]?.textProcessId ?? 0, 9007)
    }
    await bank.signIn('quan.trinh')
    expect(await stateOf(9007)).toBe(state)
  },
)

test('the author sees who has refused to promulgate a text, and why, until it is submitted again', async () => {
  await bank.signIn('thuy.vu')
  await new PromulgationRepository().rejectPromulgate(9005, 'Thiếu phụ lục')
  const opinion = async () => {
    const { opinionPromulgate, opinionPromulgateUser } = await new SignRepository().getSignDetail({
      textId: 9005,
      isBefore: false,
    })
    return [opinionPromulgateUser, opinionPromulgate]
  }
  await bank.signIn('anna.b')
  expect(await opinion()).toEqual(['Vũ Thị Thu Thủy', 'Thiếu phụ lục'])
  await new SignRepository().restoreText(9005)
  expect((await opinion())[0]).toBe('Hoàng Nhật Minh')
})

test('promulgating a text uses up its register number, and works only once', async () => {
  await bank.signIn('thuy.vu')
  const service = new PromulgationRepository()
  expect(await service.getRegisterNumber(201, 2)).toBe('27')
  await promulgate()
  expect(await service.getRegisterNumber(201, 2)).toBe('28')
  expect(await refused(promulgate())).toBe('403')
})

test('a text goes to another assistant of the same leader', async () => {
  await bank.signIn('quan.trinh')
  const [other] = (await new TextActionRepository().getAssistants(1007)).filter(
    ({ assistantID }) => assistantID !== 1003,
  )
  await askForPapers()
  await assign(other?.assistantID ?? 0)
  const { pic } = await new SignRepository().getSignDetail({ textId: 9007, isBefore: false })
  expect(pic).toMatchObject([{ ids: [other?.assistantID] }])
})
