import { eachMonthOfInterval, endOfMonth, isSameMonth, subDays } from 'date-fns'
import { formatDate } from '../../src/models/dates'
import type { Bank } from '../Bank'
import { type Call, type Calls, Refusal } from '../Call'
import { inventMissions, missionTypeNames, type PracticeMission } from '../data/missions'
import { hasRole, type Person } from '../data/Person'
import { readTime } from '../dates'

const missionsOf = (bank: Bank) => bank.keep('missions', () => inventMissions(bank.now()))

export const missionCalls: Calls = {
  'mission/v1.0/list-mission/filter': () => catalog,

  'mission/v1.0/dashboard': (call: DashboardCall) => statistics(call, assignedBy(call.person)),
  'mission/v1.0/dashboard-monthly': (call: DashboardCall) => byMonth(call, assignedBy(call.person)),
  'mission/v1.0/dashboard-org': (call: DashboardCall) => byUnit(call, assignedBy(call.person)),
  'mission/v1.0/org-perform/dashboard': (call: DashboardCall) => statistics(call, performedBy(call.person)),
  'mission/v1.0/org-perform/dashboard-monthly': (call: DashboardCall) =>
    byMonth(call, performedBy(call.person)),
}

type DashboardCall = Call<{ missionTypes: readonly number[]; fromDate: string; toDate: string }>
type Test = (mission: PracticeMission) => boolean

const assignedBy =
  ({ unit }: Person): Test =>
  (mission) =>
    mission.assignedBy === unit
const performedBy =
  ({ unit }: Person): Test =>
  (mission) =>
    mission.performedBy === unit

function statistics(call: DashboardCall, isOwn: Test) {
  const { missions, to } = askedFor(call, isOwn)
  const { upcoming, ...counts } = count(missions, to, subDays(to, 1))
  const overdue = missions.filter(({ deadline, endedAt }) => endedAt && endedAt > deadline)
  const days = overdue.map(({ deadline, endedAt }) => (Number(endedAt) - Number(deadline)) / 86_400_000)
  const avgOverdueDays = days.reduce((sum, late) => sum + late, 0) / Math.max(1, days.length)
  return { ...counts, avgOverdueDays: Math.round(avgOverdueDays * 10) / 10, upcoming }
}

/** Each month counts from the first day on. */
function byMonth(call: DashboardCall, isOwn: Test) {
  const { missions, from, to } = askedFor(call, isOwn)
  return eachMonthOfInterval({ start: from, end: to }).map((month) => {
    const until = isSameMonth(month, call.bank.now()) ? call.bank.now() : endOfMonth(month)
    const { upcoming, ...counts } = count(missions, until, until)
    return {
      month: formatDate('MM/yyyy', month),
      ...counts,
      onTimeCompletionRate: rateOf(counts),
    }
  })
}

/** Here a mission also counts when it was completed before it was due. */
function byUnit(call: DashboardCall, isOwn: Test) {
  const { missions, to } = askedFor(call, isOwn)
  const counted = missions.filter(({ endedAt, deadline }) => endedAt || deadline <= subDays(to, 1))
  const units = [...new Set(counted.map((mission) => mission.performedBy))].sort((a, b) => a.id - b.id)
  return units.map((unit) => {
    const ofUnit = counted.filter((mission) => mission.performedBy === unit)
    const { upcoming, ...counts } = count(ofUnit, to)
    return {
      orgPerformId: unit.id,
      orgPerformName: unit.name,
      ...counts,
      onTimeCompletionRate: rateOf(counts),
    }
  })
}

function askedFor({ bank, person, body }: DashboardCall, isOwn: Test) {
  if (!hasRole(person, 'LDDV', 'TL', 'TTDV')) throw new Refusal('403', 'Bạn không có quyền xem thống kê này')
  const from = readTime(body.fromDate)
  const to = readTime(body.toDate)
  const missions = missionsOf(bank).filter(
    (mission) =>
      isOwn(mission) &&
      mission.assignedAt >= from &&
      mission.assignedAt <= to &&
      (body.missionTypes.length === 0 || body.missionTypes.includes(mission.typeId)),
  )
  return { missions, from, to }
}

/** Those that were due in time, so that each figure is the length of the list that it leads to. */
function count(missions: readonly PracticeMission[], until: Date, dueUntil = endOfTime) {
  const assigned = missions.filter(({ assignedAt }) => assignedAt <= until)
  const due = assigned.filter(({ deadline }) => deadline <= dueUntil)
  const completed = due.filter(({ endedAt }) => endedAt && endedAt <= until)
  return {
    total: due.length,
    completed: completed.length,
    notCompleted: due.length - completed.length,
    completedOnTime: completed.filter(({ endedAt, deadline }) => endedAt && endedAt <= deadline).length,
    upcoming: assigned.filter(({ endedAt, deadline }) => !endedAt && deadline > dueUntil).length,
  }
}

const endOfTime = new Date(9999, 0)

const rateOf = ({ completedOnTime, total }: { completedOnTime: number; total: number }) =>
  Math.round((completedOnTime / Math.max(1, total)) * 100)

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
  mapPeriodLevel: Object.fromEntries([
    ['1', 'Dưới 25%'],
    ['2', 'Từ 25% đến 50%'],
    ['3', 'Từ 50% đến 75%'],
    ['4', 'Trên 75%'],
  ]),
  mapSteeringLevel: Object.fromEntries([
    ['1', 'Hội đồng quản trị'],
    ['2', 'Ban Tổng Giám đốc'],
    ['3', 'Lãnh đạo đơn vị'],
  ]),
  frequencyUpdates: Object.fromEntries([
    ['1', 'Hàng ngày'],
    ['2', 'Hàng tuần'],
    ['3', 'Hàng tháng'],
  ]),
  missionTypes: Object.entries(missionTypeNames).map(([id, name]) => ({ missionTypeId: Number(id), name })),
}
