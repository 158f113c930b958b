import { daysAgo, formatDate } from '../../models/dates'
import { equal } from '../../models/equality'
import type { ServicePath } from '../../network/servicePaths'
import { DigitalSignBodyParams } from './DigitalSignBodyParams'
import { SignList, SignPart } from './SignList'

/** A part of a tab, such as the texts that wait for the person's signature. */
export interface SignListPart {
  readonly tabId: number
  /** The states of its texts. The first one identifies the part: see `SignPart`. */
  readonly states: readonly number[]
  readonly mediaType: number | null
}

export interface SignListSearch extends SignListPart {
  readonly keyword: string
  readonly filter: SignListFilter
}

/** Null doesn't restrict the search. For the days, null means the default ones. */
export interface SignListFilter {
  readonly priorityId: number | null
  readonly areaId: number | null
  readonly typeId: number | null
  /** 1 finds the important texts, 0 the others. */
  readonly importantMark: number | null
  /** The assistant who has the text. */
  readonly personId: number | null
  readonly fromDate: Date | null
  readonly toDate: Date | null
}

export const emptyFilter: SignListFilter = {
  priorityId: null,
  areaId: null,
  typeId: null,
  importantMark: null,
  personId: null,
  fromDate: null,
  toDate: null,
}

export const usualDays = () => ({ fromDate: daysAgo(89), toDate: daysAgo(-1) })

/** Returns the path and the body. Each tab uses only a part of the filter. */
export function signListRequest({ tabId, states, mediaType, keyword, filter }: SignListSearch) {
  const isComing = states[0] === SignPart.comingSoon
  const path = paths[tabId] ?? (isComing ? `${approval}/coming-soon` : approval)
  const days = usualDays()
  const body = new DigitalSignBodyParams({
    areaIds: listOf(filter.areaId),
    typeIds: listOf(filter.typeId),
    keyword,
    states,
    priorities: tabId === SignList.assistantReview ? listOf(filter.priorityId) : [filter.priorityId ?? -1],
    fromDate: formatDate('yyyy-MM-dd', filter.fromDate ?? days.fromDate),
    toDate: formatDate('yyyy-MM-dd', filter.toDate ?? days.toDate),
    mediaType,
    tabId,
    importantMark: tabId === SignList.review && !isComing ? filter.importantMark : null,
    comingSoonType: isComing ? Number(tabId === SignList.review) : null,
    assistantIdV1: path === approval && takesPerson(states) ? filter.personId : null,
  })
  return { path, body }
}

/** Whether a part can be searched for the assistant who has a text. */
export const takesPerson = ([state = 0]: readonly number[]) => withAssistants.includes(state)

const withAssistants: readonly number[] = [
  SignPart.toReview,
  SignPart.reviewRejected,
  SignPart.reviewed,
  SignPart.papersMissing,
  SignPart.papersAdded,
]

/** Whether the filter restricts this list. Values that the list doesn't use don't count. */
export const isFiltered = (search: SignListSearch) =>
  !equal(signListRequest(search).body, signListRequest({ ...search, filter: emptyFilter }).body)

const approval = 'sign/v1.0/home/list-approval-sign'

/** The paths by tab. All other tabs are lists of approvals. */
const paths: Readonly<Record<number, ServicePath>> = {
  [SignList.submitted]: 'sign/v1.0/home/list-submit-sign',
  [SignList.promulgation]: 'sign/v1.0/home/list-promulgate-sign',
  [SignList.flash]: 'sign/v1.0/home/list-flash-sign',
  [SignList.assistantReview]: 'sign/v1.0/home/list-assistant-review',
}

const listOf = (id: number | null) => (id === null ? [] : [id])
