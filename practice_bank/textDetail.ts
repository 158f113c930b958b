import { differenceInMinutes } from 'date-fns'
import type { Bank } from './Bank'
import { areaOf, books, documentForms, priorityGroups, reasonsOf, securityTypes } from './data/classification'
import type { Person } from './data/Person'
import type { PracticeText, Step } from './data/PracticeText'
import { stateName } from './data/signTabs'
import { timeOf } from './dates'
import { isPresent, rowOf } from './signingLists'
import { stepLists } from './steps'
import { stageOf, turnOf } from './texts'

/** `state` belongs to the text itself, `stateSign` and `tabId` to the row under which the person finds it. */
export function textDetail(text: PracticeText, person: Person) {
  const { id, facts, steps, publisher, detail } = text
  const row = rowOf(text, person)
  const state = stageNumbers[stageOf(text)]
  const tabId = row?.tab ?? 1
  const { author, signer, priorityId, securityId } = facts
  // People who have the text in no list have nothing left to do.
  const hasRejected = steps.some((step) => step.person === person && step.state === 'rejected')
  const stateSign = row?.state ?? (hasRejected ? 2 : 4)
  const place = { textId: id, title: facts.title, state, stateSign, tabId, mediaType: 0 }
  // Like some old texts, 9009 has nothing but its title.
  if (id === 9009) return { ...place, ...detail }
  const way = steps.filter(({ kind }) => kind === 'signature')
  // Between two signatures, the text still counts as being at the first signature.
  const present =
    way.find((step) => step.state === 'current') ?? way.findLast((step) => step.state === 'done')
  const signLevel = present ? 1 + way.indexOf(present) : 0
  const isDone = way.every((step) => step.state === 'done')
  const levelId = 1 + (id % 2)
  const book = books.find((each) => each.levelId === levelId && each.securityType === securityId)
  return {
    ...place,
    description: facts.content,
    // People who have the text in no list see the same state as its author.
    textState: (row && stateName(row.tab, row.part)) ?? stateName(0, state),
    createDate: timeOf(text.createdAt),
    receiveDate: row?.step?.receivedAt ? timeOf(row.step.receivedAt) : '',
    creatorId: author.id,
    creatorIdVof2: author.id,
    creatorNameVof2: author.fullName,
    officeSenderIdVof2: author.unit.id,
    officeSenderNameVof2: author.unit.name,
    officePublishedIdVof2: publisher.id,
    officePublishedNameVof2: publisher.name,
    receiverPlace: 'Các khối, phòng ban tại Hội sở; mạng lưới chi nhánh',
    registerNumberDocument: isDone ? id % 4000 : null,
    channelCode: 'Tessel',
    userInfo: personValues(author),
    signFinalEmp: personValues(signer),
    promulgateEmp: personValues(steps.find(({ kind }) => kind === 'promulgation')?.person ?? author),
    pic: peopleInCharge(text),
    signLevel,
    signLevelParallel: present?.parallel ?? signLevel,
    // The application lets people sign by authorisation only if this is true.
    waitingSigning: way.some((step) => step.person === person && step.state === 'current'),
    hierarchyIds: [publisher.id],
    importantMark: Number(text.isImportant),
    ...requestValues(text),
    sealRequired: Number(text.sealStatus !== null),
    sealStatus: text.sealStatus,
    sealStatusName: ['Đã đóng dấu', 'Chờ đóng dấu'][text.sealStatus ?? 0],
    opinionApprovals: confirmationsOf(text),
    typeId: facts.typeId,
    documentType: documentForms.find((form) => form.typeId === facts.typeId),
    areaId: facts.areaId,
    area: areaOf(facts.areaId),
    priorityId,
    cvPriorityEntity: priorityGroups.find((group) => group.priorityId === priorityId),
    cvPriorityReason: reasonsOf(priorityId).find(({ reasonId }) => reasonId === detail.cvPriorityReasonId),
    sTypeId: securityId,
    securityType: securityTypes.find(({ stypeId }) => stypeId === securityId),
    code: documentForms.find((form) => form.typeId === facts.typeId)?.abbreviate,
    levelId,
    typeBookPromulgateId: book?.typeBookPromulgateId,
    typeBookPromulgateName: book?.typeBookPromulgateName,
    ...detail,
    ...refusalToPromulgate(steps),
    isChangeAssistant: detail.isChangeAssistant === true && turnOf(text, person)?.kind === 'review',
    isEditText: isClassifiable(text, person),
    isEditComment: isCorrectable(text, person),
  }
}

/** Tells the author who has refused to promulgate the text, and why. */
function refusalToPromulgate(steps: readonly Step[]) {
  const refused = steps.find(({ kind, state }) => kind === 'promulgation' && state === 'rejected')
  return refused && { opinionPromulgate: refused.comment, opinionPromulgateUser: refused.person.fullName }
}

/** Whether the person may classify the text. `isEditText` has to allow that, and it must be the person's turn. */
export const isClassifiable = ({ detail, steps }: PracticeText, person: Person) =>
  detail.isEditText === true && steps.some((step) => step.person === person && step.state === 'current')

/** Whether the person may correct the comment of a step that they have finished. */
export const isCorrectable = ({ detail, steps }: PracticeText, person: Person) =>
  detail.isEditComment === true && steps.some((step) => step.person === person && step.state === 'done')

const stageNumbers = { draft: 0, onItsWay: 1, rejected: 2, signed: 3, promulgated: 4 } as const

const personValues = ({ id, userName, fullName, position, sex, mobile, email }: Person) => ({
  employeeId: id,
  username: userName,
  fullName,
  positionName: position,
  gender: sex === 'male' ? 1 : 2,
  mobilePhone: mobile,
  email,
})

/** The people who have the text now or have rejected it. For a signed text, those who have signed. */
export function peopleInCharge({ steps }: PracticeText) {
  const current = steps.filter((step) => step.kind !== 'opinion' && isPresent(step))
  const signed = steps.filter(({ kind }) => kind === 'signature')
  return (current.length > 0 ? current : signed).map(({ person, receivedAt }) => ({
    typeProcess: 0,
    nameProcess: person.fullName,
    picAction: '',
    ids: [person.id],
    receiveDate: receivedAt && timeOf(receivedAt),
  }))
}

function requestValues({ additions }: PracticeText) {
  const last = additions.at(-1)
  return last
    ? {
        textRequestAddStatus: last.addedAt ? 2 : 1,
        textRequestAddMessage: last.reason,
        deadlineTimeAddFile: `${last.dueDay}T17:00:00`,
        realTimeAddFile: last.addedAt && timeOf(last.addedAt),
      }
    : {}
}

/** One text in four has a confirmation by its author. */
const confirmationsOf = ({ id, facts, createdAt }: PracticeText) =>
  id % 4 === 3
    ? [
        {
          userApproval: facts.author.fullName,
          positionApproval: facts.author.position,
          result: 'Đồng ý',
          comment: id % 8 === 3 ? 'Số liệu khớp với báo cáo của đơn vị.' : '',
          approvalDate: timeOf(createdAt),
        },
      ]
    : []

export function textSteps(bank: Bank, text: PracticeText) {
  if (text.id === 9009) return {}
  const way = text.steps.filter(({ kind }) => kind === 'signature')
  const write = (step: Step) => {
    const place = 1 + way.indexOf(step)
    return {
      textId: text.id,
      signLevel: place,
      // A `signLevel` of -1 means that signers may sign side by side. Then each step also has a `signLevelParallel`.
      ...(text.detail.signLevel === -1 && { signLevelParallel: step.parallel ?? place }),
      receiveDate: step.receivedAt && timeOf(step.receivedAt),
      remainingTime: step.receivedAt && differenceInMinutes(step.actedAt ?? bank.now(), step.receivedAt),
      assignerNameVof2: step.kind === 'flash' ? (step.askedBy ?? text.facts.author).fullName : '',
      ...step.detail,
    }
  }
  return {
    ...stepLists(text.steps, write),
    opinionSign: text.steps.filter(({ kind }) => kind === 'opinion').map((step) => questionValues(step)),
  }
}

function questionValues({ id, person, state, askedBy, comment, actedAt, receivedAt, detail }: Step) {
  const isGiven = state === 'done'
  return {
    textProcessId: id,
    state: isGiven ? 80 : 70,
    stateAction: isGiven ? 'Đã cho ý kiến' : 'Chờ cho ý kiến',
    empVhrId: person.id,
    fullName: person.fullName,
    positionName: person.position,
    opinionName: askedBy?.fullName,
    assignerComment: isGiven ? comment : 'Xin ý kiến của đồng chí về nội dung trình.',
    receiveDate: receivedAt && timeOf(receivedAt),
    actionDate: actedAt ? timeOf(actedAt) : '',
    ...detail,
  }
}
