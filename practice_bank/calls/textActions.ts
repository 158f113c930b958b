import type { Bank } from '../Bank'
import { type Call, type Calls, limited, Refusal } from '../Call'
import type { Person } from '../data/Person'
import type { PracticeText, Step } from '../data/PracticeText'
import { findPerson, people } from '../data/people'
import { contactRecord } from '../records'
import { findReadableText } from '../rights'
import { furtherStep } from '../signingLists'
import { isCorrectable } from '../textDetail'
import { reviewFor, takeTurn, textsOf } from '../texts'

export const textActionCalls: Calls = {
  /** Asks colleagues for their opinion. From then on, they may read the text. */
  'text/v1.0/ask-opinion': ({ bank, person, body }: Call<Question>) => {
    const text = findReadableText(bank, person, body.textId)
    const step = turnAround(text, person)
    const assignerComment = limited(body.opinionContent, 2000)
    const advisors = body.advisorIds.map(findPerson).filter((each) => each !== undefined)
    if (advisors.length < body.advisorIds.length) throw refusal('Không tìm thấy người cho ý kiến')
    for (const advisor of new Set(advisors)) {
      const question = furtherStep(bank, text, {
        ...{ kind: 'opinion', person: advisor, askedBy: person },
        ...{ state: 'current', receivedAt: bank.now() },
      })
      question.detail = { assignerComment, opinionFiles: filesOfStep(question.id, text.id, body.files) }
      text.steps.push(question)
    }
    if (body.autoReview) reviewsByOpinion(bank).add(step)
    else reviewsByOpinion(bank).delete(step)
  },

  'text/v1.0/give-opinion': ({ bank, person, body }: Call<Answer>) => {
    const text = findReadableText(bank, person, body.textId)
    if (questionTo(text, person)?.id !== body.textSignNextId) throw refusal('Đồng chí đã cho ý kiến')
    const opinion = limited(body.opinion, 4000)
    takeTurn(bank, text, person, {
      kind: 'opinion',
      comment: opinion,
      detail: { assignerComment: opinion },
    })
    const current = text.steps.filter(({ state }) => state === 'current')
    const review = current.find((step) => step.kind === 'review' && reviewsByOpinion(bank).has(step))
    const isComplete = !current.some(({ kind }) => kind === 'opinion')
    if (review && isComplete) takeTurn(bank, text, review.person, { kind: 'review' })
  },

  'text/v1.0/list-opinion-file': ({ bank, person, body: textId }: Call<number>) => {
    const question = questionTo(findReadableText(bank, person, textId), person)
    if (!question) throw refusal('Không ai xin ý kiến của đồng chí về văn bản này')
    return question.detail.opinionFiles ?? []
  },

  'text/v1.0/web/request-additional': ({ bank, person, body }: Call<Request>) => {
    const text = findReadableText(bank, person, body.textId)
    turnAround(text, person)
    text.additions.push({
      ...{ askedBy: person, reason: limited(body.reason, 4000), askedAt: bank.now() },
      ...{ dueDay: body.completedDate, addedAt: null },
    })
  },

  'sign/v1.0/change-assistant': ({ bank, person, body }: Call<Change>) => {
    const step = turnAround(findReadableText(bank, person, body.textId), person)
    const assistant = findPerson(body.assistantId)
    if (!assistant?.leaderIds.some((id) => step.person.leaderIds.includes(id))) {
      throw refusal('Người xử lý mới phải là trợ lý của cùng Lãnh đạo')
    }
    step.detail = { ...step.detail, assignerComment: limited(body.comment, 4000) }
    step.person = assistant
  },

  /** Changes the comment of a step that the person has finished. */
  'sign/v1.0/update-comment': ({ bank, person, body }: Call<Correction>) => {
    for (const text of textsOf(bank)) {
      const step = text.steps.find(({ id }) => id === body.processId)
      if (step?.person !== person || step.state !== 'done') continue
      if (!isCorrectable(text, person)) throw refusal('Ý kiến về văn bản này không còn sửa được')
      step.comment = limited(body.comment, 2000)
      step.detail = { ...step.detail, files: filesOfStep(step.id, text.id, body.filesCommentSignDTOS) }
      return
    }
    throw refusal('Đồng chí chỉ được sửa ý kiến của mình')
  },
}

export const assistantCalls: Calls = {
  'config/assistant/get-all-assistant-v1': ({ person, body: { leaderId } }: Call<{ leaderId: number }>) => {
    const leader = findPerson(leaderId)
    if (!leader || ![person.id, ...person.leaderIds].includes(leaderId)) {
      throw refusal('Đồng chí không phải là trợ lý của Lãnh đạo này')
    }
    const assistants = people.filter(({ leaderIds }) => leaderIds.includes(leaderId))
    return [
      {
        leaderId,
        userLeader: contactRecord(leader),
        assistantDTOList: assistants.map((assistant) => ({
          assistantID: assistant.id,
          userDTO: contactRecord(assistant),
          assistantSign: true,
        })),
      },
    ]
  },
}

/** Reviews that end by themselves after the last opinion. */
const reviewsByOpinion = (bank: Bank) => bank.keep('reviews by opinion', () => new Set<Step>())

const refusal = (message: string) => new Refusal('400', message, 400)

const questionTo = ({ steps }: PracticeText, person: Person) =>
  steps.find((step) => step.kind === 'opinion' && step.state === 'current' && step.person === person)

/**
 * Returns the step on which the person may act: a current review for the person or a leader whom they assist, or else
 * the current step of one of them.
 */
function turnAround(text: PracticeText, person: Person): Step {
  const step =
    reviewFor(text, person) ??
    text.steps.find(
      (each) =>
        each.kind !== 'opinion' &&
        each.state === 'current' &&
        [person.id, ...person.leaderIds].includes(each.person.id),
    )
  if (!step) throw refusal('Chưa đến lượt đồng chí xử lý văn bản này')
  return step
}

/** Gives new files an id. */
const filesOfStep = (stepId: number, textId: number, files: readonly SentFile[]) =>
  files.map(({ path, storage, name, filesCommentSignId }, index) => ({
    ...{ textId, path, storage, name },
    filesCommentSignId: filesCommentSignId ?? stepId * 100 + index,
  }))

interface SentFile {
  readonly path: string
  readonly storage: string
  readonly name: string
  readonly filesCommentSignId: number | null
}

interface Question {
  readonly textId: number
  readonly opinionContent: string
  readonly advisorIds: readonly number[]
  readonly autoReview: boolean
  readonly files: readonly SentFile[]
}

interface Answer {
  readonly textId: number
  readonly textSignNextId: number
  readonly opinion: string
}

interface Request {
  readonly textId: number
  readonly reason: string
  readonly completedDate: string
}

interface Change {
  readonly textId: number
  readonly assistantId: number
  readonly comment: string
}

interface Correction {
  readonly processId: number
  readonly comment: string
  readonly filesCommentSignDTOS: readonly SentFile[]
}
