import { differenceInMinutes } from 'date-fns'
import { containsText } from '../../src/models/diacritics'
import type { Bank } from '../Bank'
import { type Call, type Calls, Refusal } from '../Call'
import { priorityNames } from '../data/documentKinds'
import type { Person } from '../data/Person'
import type { Step, StepKind } from '../data/PracticeText'
import { signOptions } from '../data/signOptions'
import { timeOf } from '../dates'
import { pageOf } from '../paging'
import { findReadableText } from '../rights'
import { isRunning, signingJobOf } from '../signingJobs'
import { type ListedText, listedTexts, tabsOf } from '../signingLists'
import { peopleInCharge } from '../textDetail'
import { turnOf } from '../texts'
import { assistantsAround } from './filters'

export const signListCalls: Calls = {
  'sign/v1.0/home/list-submit-sign': listOf(0),
  'sign/v1.0/home/list-approval-sign': listOf(1, 3, 4, 7),
  'sign/v1.0/home/list-approval-sign/coming-soon': listOf(1, 3, 4, 7),
  'sign/v1.0/home/list-promulgate-sign': listOf(2),
  'sign/v1.0/home/list-flash-sign': listOf(5),
  'sign/v1.0/home/list-assistant-review': listOf(6),

  /** The options are the same for all kinds of texts. */
  'text/v1.0/get-sign-option': () => [
    {
      signType: 0,
      areaId: 0,
      signOption: signOptions,
      signUnitReject: 0,
      signEndReject: 0,
    },
  ],

  /** Returns 0, which means that these texts can be signed in every way. */
  'text/v1.0/sign-type': ({ bank, person, body: textIds }: Call<readonly number[]>) => {
    for (const id of textIds) {
      if (!turnOf(findReadableText(bank, person, id), person)) {
        throw new Refusal('4001', 'Có văn bản chưa đến lượt đồng chí xử lý')
      }
    }
    return 0
  },

  'sign/v1.0/approval-waiting': ({ bank, person }) => {
    const job = signingJobOf(bank, person)
    return job
      ? {
          countSuccess: job.signed,
          countFalse: job.failed,
          countTotal: job.count,
          status: isRunning(job) ? 0 : 1,
        }
      : {}
  },
}

interface Search {
  readonly areaIds: readonly number[]
  readonly typeIds: readonly number[]
  readonly keyword: string
  readonly states: readonly number[]
  readonly priorities: readonly number[]
  readonly fromDate: string
  readonly toDate: string
  readonly tabId: number
  readonly importantMark: number | null
  readonly assistantIdV1: number | null
}

/** Makes the handler of a list call. Each call serves only some tabs. */
function listOf(...tabIds: readonly number[]) {
  return ({ bank, person, body, query }: Call<Search>) => {
    const tab = tabsOf(bank, person).find(({ id }) => id === body.tabId)
    if (!tab || !tabIds.includes(tab.id)) throw new Refusal('403', 'Đồng chí không có danh sách này')
    const found = body.states.flatMap((state) => {
      const stateName = tab.states.find(([number]) => number === state)?.[1] ?? ''
      return searchedTexts(bank, readerOf(person, body), state, body).map((row) => ({ ...row, stateName }))
    })
    return pageOf(found, query, (row) => rowValues(bank, tab.id, row))
  }
}

/**
 * Returns the person whose list is shown. People may also open the lists of their assistants, and of colleagues who
 * assist the same leaders.
 */
function readerOf(person: Person, { assistantIdV1: id }: Search) {
  if (id === null) return person
  const colleague = assistantsAround(person).find((each) => each.id === id)
  if (!colleague) throw new Refusal('403', 'Đồng chí không được xem văn bản của người này')
  return colleague
}

export const searchedTexts = (bank: Bank, person: Person, state: number, search: Search) =>
  listedTexts(bank, person, search.tabId, state, search).filter(({ text: { id, facts, isImportant } }) => {
    const isAmong = (ids: readonly number[], value: number) =>
      ids.length === 0 || ids.includes(-1) || ids.includes(value)
    return (
      isAmong(search.areaIds, facts.areaId) &&
      isAmong(search.typeIds, facts.typeId) &&
      isAmong(search.priorities, facts.priorityId) &&
      (search.importantMark === null || search.importantMark === Number(isImportant)) &&
      containsText(`${id} ${facts.title} ${facts.author.fullName}`, search.keyword.trim())
    )
  })

function rowValues(bank: Bank, tabId: number, { text, step, state, stateName }: NamedRow) {
  const { id, facts, submittedAt, dueAt, additions, sealStatus } = text
  const { author, signer, priorityId } = facts
  const signature = text.steps.findLast(({ kind, person }) => kind === 'signature' && person === signer)
  const request = additions.at(-1)
  const isWaiting = step?.state === 'current'
  return {
    textProcessId: step?.id ?? 0,
    textId: id,
    sendDate: submittedAt ? timeOf(submittedAt) : '',
    createDate: timeOf(text.createdAt),
    signatureType: step ? 1 + kinds.indexOf(step.kind) : 0,
    // Authors and clerks see how far the text has come. Others see what they have to do.
    signatureTypeName: step && tabId !== 2 ? taskName(step) : stateName.toLowerCase(),
    receiveDate: step?.receivedAt ? timeOf(step.receivedAt) : '',
    actionDate: step?.actedAt ? timeOf(step.actedAt) : '',
    title: facts.title,
    officeSenderIdVof2: author.unit.id,
    officeSenderNameVof2: author.unit.name,
    priorityId,
    priorityName: priorityNames[priorityId - 1],
    pic: submittedAt ? peopleInCharge(text) : [],
    state,
    stateName,
    signFinalEmpName: signer.fullName,
    signFinalEmpId: signer.id,
    signFinalDate: signature?.actedAt ? timeOf(signature.actedAt) : '',
    isOldLeader: false,
    ...(request && {
      statusRequestAdd: request.addedAt ? 2 : 1,
      statusRequestAddName: request.addedAt ? 'Đã bổ sung hồ sơ' : 'Chờ bổ sung hồ sơ',
    }),
    importantMark: Number(text.isImportant),
    // -1 means that the text doesn't wait for the person.
    remainingTime: isWaiting ? Math.abs(differenceInMinutes(dueAt, bank.now())) : -1,
    deadlineDate: timeOf(dueAt),
    ...(step?.kind === 'opinion' && {
      textSignNextId: step.id,
      autoReview: 0,
      askOpinion: step.detail.assignerComment ?? 'Xin ý kiến của đồng chí về nội dung trình.',
    }),
    sealRequired: Number(sealStatus !== null),
    sealStatus,
    sealStatusName: sealStatus === null ? null : ['Đã đóng dấu', 'Chờ đóng dấu'][sealStatus],
  }
}

interface NamedRow extends ListedText {
  /** The name of the part of the list that contains the text, such as "Chờ ký". */
  readonly stateName: string
}

const taskName = ({ kind, state }: Step) =>
  state === 'rejected' ? 'Từ chối' : names[kind][state === 'done' ? 1 : 0]

const names: Readonly<Record<StepKind, readonly [toDo: string, done: string]>> = {
  formCheck: ['Kiểm soát thể thức', 'Đã kiểm soát thể thức'],
  flash: ['Ký nháy', 'Đã ký nháy'],
  signature: ['Ký duyệt', 'Đã ký duyệt'],
  review: ['Xét duyệt', 'Đã xét duyệt'],
  promulgation: ['Ban hành', 'Đã ban hành'],
  opinion: ['Cho ý kiến', 'Đã cho ý kiến'],
}
const kinds = Object.keys(names)
