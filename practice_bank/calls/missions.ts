import { eachMonthOfInterval, endOfMonth, isSameMonth, startOfDay, subDays } from 'date-fns'
import { formatDate } from '../../src/models/dates'
import { MissionStatusTab } from '../../src/services/missions/MissionStatusTab'
import { type Call, type Calls, Refusal } from '../Call'
import {
  missionTypeNames,
  type PracticeMission,
  periods,
  reportFrequencies,
  steeringLevels,
} from '../data/missions'
import { hasRole } from '../data/Person'
import { dayOf, readTime, timeOf } from '../dates'
import { type MissionQuestion, searchMissions, updatedAt } from '../missions'
import { pageOf } from '../paging'
import { unitRecord, userRecord } from '../records'

export const missionCalls: Calls = {
  'mission/v1.0/list-mission/filter': () => catalog,

  'mission/v1.0/list-mission': ({ bank, person, query, body }: Call<MissionQuestion>) =>
    pageOf(searchMissions(bank, person, { ...body, keyword: body.keyword.trim() }), query, listItem),

  'mission/v1.0/dashboard': (call: DashboardCall) => statistics(call, assigned),
  'mission/v1.0/dashboard-monthly': (call: DashboardCall) => byMonth(call, assigned),
  'mission/v1.0/dashboard-org': byUnit,
  'mission/v1.0/org-perform/dashboard': (call: DashboardCall) => statistics(call, performed),
  'mission/v1.0/org-perform/dashboard-monthly': (call: DashboardCall) => byMonth(call, performed),
}

const [performed, assigned] = [1, 2]

function listItem(mission: PracticeMission) {
  const { id, name, assignedBy, performedBy } = mission
  const known = {
    missionId: id,
    missionName: name,
    orgAssign: unitRecord(assignedBy),
    orgPerform: unitRecord(performedBy),
    orgAssignId: assignedBy.id,
    orgPerformId: performedBy.id,
  }
  if (mission.isBare) return known
  return {
    ...known,
    createdDate: timeOf(mission.assignedAt),
    updatedDate: timeOf(updatedAt(mission)),
    dateComplete: timeOf(startOfDay(mission.deadline)),
    assign: userRecord(mission.assigner),
    assistant: mission.assistant && userRecord(mission.assistant),
    missionProgress: mission.reports[0]?.done ?? '',
    status: mission.status,
    onTime: Number(mission.isOnTime),
    idSourceMap: '',
    isTransferOrgPerform: mission.isTransferred,
    documentSymbol: mission.origin.documents[0]?.code ?? '',
    assistantId: mission.assistant?.id ?? 0,
    assignId: mission.assigner.id,
  }
}

// The figures of the dashboard. A tap on a figure opens a list of missions, which must have
// as many rows as the figure says.

type DashboardCall = Call<{ missionTypes: readonly number[]; fromDate: string; toDate: string }>

function statistics(call: DashboardCall, type: number) {
  const { from, to, search } = searchFor(call, type)
  const due = { ...assignedIn(from, to), ...dueIn(from, subDays(to, 1)) }
  const completed = search({ ...due, ...endedIn(from, to), status: [MissionStatusTab.end] })
  const notCompleted = search({ ...due, status: [MissionStatusTab.unClosed] })
  const late = completed.map(daysLate).filter((days) => days > 0)
  const averageLate = late.reduce((sum, days) => sum + days, 0) / Math.max(1, late.length)
  const upcoming = {
    ...assignedIn(from, to),
    startDeadlineDate: dayOf(to),
    status: [MissionStatusTab.unClosed],
  }
  return {
    ...countsOf(completed, notCompleted.length),
    avgOverdueDays: Math.round(averageLate * 10) / 10,
    upcoming: search(upcoming).length,
  }
}

/** The figures of a month count everything since the start of the range. */
function byMonth(call: DashboardCall, type: number) {
  const { from, to, search } = searchFor(call, type)
  return eachMonthOfInterval({ start: from, end: to }).map((month) => {
    const until = isSameMonth(month, call.bank.now()) ? call.bank.now() : endOfMonth(month)
    const due = { ...assignedIn(from, until), ...dueIn(from, until) }
    const ended = { ...due, status: [MissionStatusTab.end] }
    const completed = search({ ...ended, ...endedIn(from, until) })
    const endedLater = search(ended).length - completed.length
    const open = search({ ...due, status: [MissionStatusTab.unClosed] }).length
    return { month: formatDate('MM/yyyy', month), ...withRate(countsOf(completed, open + endedLater)) }
  })
}

/** Counts completed missions even if they aren't due yet, unlike the other statistics. */
function byUnit(call: DashboardCall) {
  const { from, to, search } = searchFor(call, assigned)
  const given = assignedIn(from, to)
  const completed = search({ ...given, ...endedIn(from, to), status: [MissionStatusTab.end] })
  const open = search({ ...given, ...dueIn(from, subDays(to, 1)), status: [MissionStatusTab.unClosed] })
  const units = [...new Set([...completed, ...open].map(({ performedBy }) => performedBy))]
  return units
    .sort((a, b) => a.id - b.id)
    .map((unit) => {
      const ofUnit = ({ performedBy }: PracticeMission) => performedBy === unit
      const counts = countsOf(completed.filter(ofUnit), open.filter(ofUnit).length)
      return { orgPerformId: unit.id, orgPerformName: unit.name, ...withRate(counts) }
    })
}

function searchFor({ bank, person, body }: DashboardCall, type: number) {
  if (!hasRole(person, 'LDDV', 'TL', 'TTDV')) throw new Refusal('403', 'Bạn không có quyền xem thống kê này')
  const { missionTypes } = body
  return {
    from: readTime(body.fromDate),
    to: readTime(body.toDate),
    search: (asked: Partial<MissionQuestion>) =>
      searchMissions(bank, person, { ...asked, type, missionTypes }),
  }
}

const assignedIn = (from: Date, to: Date) => ({ startAssignDate: dayOf(from), endAssignDate: dayOf(to) })
const dueIn = (from: Date, to: Date) => ({ startDeadlineDate: dayOf(from), endDeadlineDate: dayOf(to) })
const endedIn = (from: Date, to: Date) => ({
  startActualCompleteDate: dayOf(from),
  endActualCompleteDate: dayOf(to),
})

const countsOf = (completed: readonly PracticeMission[], notCompleted: number) => ({
  total: completed.length + notCompleted,
  completed: completed.length,
  notCompleted,
  completedOnTime: completed.filter((mission) => daysLate(mission) <= 0).length,
})

const withRate = (counts: ReturnType<typeof countsOf>) => ({
  ...counts,
  onTimeCompletionRate: Math.round((counts.completedOnTime / Math.max(1, counts.total)) * 100),
})

const daysLate = ({ endedAt, deadline }: PracticeMission) => (Number(endedAt) - Number(deadline)) / 86_400_000

const catalog = {
  listMissionStatus: [
    ['Tất cả', -1],
    ['Chưa thực hiện', 1],
    ['Đang thực hiện', 2],
    ['Đã hoàn thành', 3],
    ['Kết thúc', 4],
    ['Đề nghị đóng', 5],
    ['Đã đóng', 6],
    ['Đề nghị gia hạn', 7],
    ['Chưa đóng', 8],
    ['Đã chuyển tiếp', 9],
    ['Chậm tiến độ', 0],
  ].map(([name, value], index) => ({
    missionStatusId: Number(value),
    name: `${name}`,
    value: Number(value),
    orderNumber: index,
  })),
  missionTypeEnums: ['Theo văn bản', 'Theo cuộc họp'].map((name, index) => ({
    type: index + 1,
    name,
    order: index,
  })),
  mapPeriodLevel: periods,
  mapSteeringLevel: steeringLevels,
  frequencyUpdates: reportFrequencies,
  missionTypes: Object.entries(missionTypeNames).map(([id, name]) => ({ missionTypeId: Number(id), name })),
}
