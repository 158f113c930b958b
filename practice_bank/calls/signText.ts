import { type Call, type Calls, limited, Refusal } from '../Call'
import { areaOf, books, documentForms, priorityGroups, securityTypes } from '../data/classification'
import { areaNames } from '../data/documentKinds'
import { hasRole } from '../data/Person'
import { people } from '../data/people'
import { filesOfText } from '../data/textFiles'
import { timeOf } from '../dates'
import { ways } from '../deviceSignatures'
import { userRecord } from '../records'
import { findReadableText } from '../rights'
import { isClassifiable, textDetail, textSteps } from '../textDetail'
import { restoreText, stageOf } from '../texts'

export const signTextCalls: Calls = {
  'text/v1.0/detail-by-id': tellDetail,
  'text/v1.0/detail-by-id-before': tellDetail,
  'text/v1.0/sign-info': tellSteps,
  'text/v1.0/sign-info-before': tellSteps,
  'text/v1.0/detail-attach-by-id': tellFiles,
  'text/v1.0/detail-attach-by-id-before': tellFiles,

  /** Signers see their own comments, even those that are hidden from others. */
  'text/v1.0/web/sign-info': ({ bank, person, body }: Call<{ textId: number }>) => {
    const text = findReadableText(bank, person, body.textId)
    const { approvalSign = [] } = textSteps(bank, text) as {
      approvalSign?: readonly { textProcessId: number }[]
    }
    return approvalSign.map((values) => {
      const step = text.steps.find(({ id }) => id === values.textProcessId)
      return {
        ...values,
        isInTurnNow: step?.state === 'current',
        ...(step?.person === person && { textComment: step.comment }),
      }
    })
  },

  'text/v1.0/web/request-additional/history': ({ bank, person, body: textId }: Call<number>) =>
    findReadableText(bank, person, textId).additions.map(({ askedBy, reason, askedAt, dueDay, addedAt }) => ({
      textId,
      reason,
      completedDate: dueDay,
      realDateCompleted: addedAt && timeOf(addedAt),
      employeeId: askedBy.id,
      userRequest: userRecord(askedBy),
      status: addedAt ? 2 : 1,
      statusName: addedAt ? 'Đã bổ sung' : 'Chờ bổ sung',
      createdDate: timeOf(askedAt),
    })),

  'text/v1.0/get-request-ca-type': ({ bank, person, body: textIds }: Call<readonly number[]>) => ({
    requestCaTextDTOS: textIds.map((textId) => {
      findReadableText(bank, person, textId)
      return { textId, requestCaTypes: waysToSign }
    }),
  }),
  'text/v1.0/find-sign-type': (call: Call<AskedByText>) => findAsked(call) && waysToSign,

  /** The people who may be the last to sign. */
  'text/config-hierarchy/v1.0/get-signer-end': () =>
    people.filter((person) => person.unit.id === 100 && hasRole(person, 'LDDV')).map(userRecord),

  'text/v1.0/text-mark-important': ({ bank, person, body: textId }: Call<number>) => {
    const text = findReadableText(bank, person, textId)
    if (!text.steps.some((step) => person.leaderIds.includes(step.person.id))) {
      throw new Refusal('403', 'Chỉ trợ lý của lãnh đạo được đánh dấu văn bản')
    }
    text.isImportant = !text.isImportant
  },

  'text/v1.0/notification/push': ({ bank, person, body }: Call<{ textId: number }>) => {
    const text = findReadableText(bank, person, body.textId)
    if (!text.steps.some((step) => step.person === person && step.state === 'toCome')) {
      throw new Refusal('403', 'Đồng chí không chờ xử lý văn bản này')
    }
  },

  /** Always answers with success. An `errorCode` of "1" in the data means that the text couldn't be submitted again. */
  'sign/v1.0/restore-text': ({ bank, person, body: textId }: Call<number>) => {
    const text = findReadableText(bank, person, textId)
    const isPossible = text.facts.author === person && stageOf(text) === 'rejected'
    if (isPossible) restoreText(bank, text)
    const message = isPossible ? '' : 'Chỉ người trình được trình lại văn bản bị từ chối'
    return { errorCode: isPossible ? '0' : '1', message, reason: [], solution: [] }
  },

  // ---- how a text is classified ----

  'text/v1.0/detail': ({ bank, person, body }: Call<{ textId: number }>) => {
    const { facts, detail } = findReadableText(bank, person, body.textId)
    return {
      groupPriorityDTOS: priorityGroups,
      abbreviateDTOS: documentForms,
      securityTypeEntities: securityTypes,
      areas: areaNames.map((_, index) => areaOf(index + 1)),
      defaultReasonSla: detail.reasonSla ?? '',
      defaultTypeId: facts.typeId,
      defaultAreaId: facts.areaId,
      defaultStypeId: facts.securityId,
      isRole: true,
    }
  },
  'text/v1.0/mapping-level-book': () => books,
  'text/v1.0/update-detail': updateDetail,
}

export const waysToSign = [ways.normal, ways.remote, ways.cloud, ways.intrust]

/** Some calls send the id of the text as a string. */
interface AskedByText {
  readonly textId: string
}

const findAsked = ({ bank, person, body: { textId } }: Call<AskedByText>) => {
  if (typeof textId !== 'string') throw new Refusal('400', '"textId" must be a text')
  return findReadableText(bank, person, Number(textId))
}

function tellDetail(call: Call<AskedByText>) {
  return textDetail(findAsked(call), call.person)
}

function tellSteps(call: Call<AskedByText>) {
  return textSteps(call.bank, findAsked(call))
}

function tellFiles({ bank, person, body: textId }: Call<number>) {
  return filesOfText(findReadableText(bank, person, textId))
}

interface Classification {
  readonly textId: number
  readonly isAutoPromulgate: boolean
  readonly priorityId: number
  readonly cvPriorityReasonId: number | null
  readonly reasonSla: string | null
  readonly areaId: number
  readonly securityTypeId: number
  readonly typeId: number
  readonly code: string
  readonly typeBookPromulgateId: number | null
}

function updateDetail({ bank, person, body }: Call<Classification>) {
  const text = findReadableText(bank, person, body.textId)
  if (!isClassifiable(text, person)) throw new Refusal('403', 'Đồng chí không được sửa văn bản này')
  if (body.isAutoPromulgate && body.securityTypeId !== 1) {
    throw new Refusal('400', 'Văn bản mật không được tự động ban hành')
  }
  const reasonSla = limited(body.reasonSla, 2000)
  const { areaId, priorityId, typeId, securityTypeId: securityId, typeBookPromulgateId } = body
  text.facts = { ...text.facts, areaId, priorityId, typeId, securityId }
  text.detail = {
    ...text.detail,
    cvPriorityReasonId: body.cvPriorityReasonId,
    reasonSla,
    code: body.code,
    autoPromulgateText: body.isAutoPromulgate,
    typeBookPromulgateId,
    typeBookPromulgateName: books.find((book) => book.typeBookPromulgateId === typeBookPromulgateId)
      ?.typeBookPromulgateName,
  }
}
