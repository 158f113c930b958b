import { endOfDay, startOfDay } from 'date-fns'
import { containsText } from '../src/models/diacritics'
import { MissionStatusTab } from '../src/services/missions/MissionStatusTab'
import type { Bank } from './Bank'
import { Refusal } from './Call'
import { fixedMissions } from './data/fixedMissions'
import { inventMissions, type MissionReport, type PracticeMission, type Verdict } from './data/missions'
import { isHead, type Person } from './data/Person'
import type { Unit } from './data/units'
import { readTime } from './dates'

// The missions of the bank. A leader of the performing unit judges each report, then a leader of the assigning unit. If
// both approve, the mission gets the status that the report asks for.

/** The newest first. */
export const missionsOf = (bank: Bank) =>
  bank.keep('missions', () => [...fixedMissions(bank.now()), ...inventMissions(bank.now())])

/** The filters of a list. Null restricts nothing. The first and last days of a range are included. */
export interface MissionQuestion {
  readonly keyword: string
  readonly status: readonly number[]
  /** 1: missions that the person's unit performs. 2: missions that this unit has assigned. */
  readonly type: number
  readonly orgPerformId: number | null
  readonly sourceMap: string
  readonly startDeadlineDate: string | null
  readonly endDeadlineDate: string | null
  readonly orgAssignId: number | null
  readonly assignId: number | null
  readonly startAssignDate: string | null
  readonly endAssignDate: string | null
  readonly performIds: readonly number[]
  readonly percent: number | null
  readonly steeringLevel: number | null
  readonly frequencyUpdate: number | null
  readonly startUpdateDate: string | null
  readonly endUpdateDate: string | null
  readonly missionTypes: readonly number[]
  readonly startActualCompleteDate: string | null
  readonly endActualCompleteDate: string | null
}

export function searchMissions(bank: Bank, person: Person, asked: Partial<MissionQuestion>) {
  const { keyword = '', sourceMap = '', status = [-1], performIds = [], missionTypes = [] } = asked
  const isDeadline = between(asked.startDeadlineDate, asked.endDeadlineDate)
  const isAssignment = between(asked.startAssignDate, asked.endAssignDate)
  const isUpdate = between(asked.startUpdateDate, asked.endUpdateDate)
  const isEnd = between(asked.startActualCompleteDate, asked.endActualCompleteDate)
  const today = startOfDay(bank.now())
  return missionsOf(bank).filter(
    (mission) =>
      isOnSide(person, mission, asked.type) &&
      status.some((code) => stands(mission, code, today)) &&
      isAssignment(mission.assignedAt) &&
      isDeadline(mission.deadline) &&
      isEnd(mission.endedAt) &&
      isUpdate(updatedAt(mission)) &&
      isOneOf(missionTypes, mission.typeId) &&
      (performIds.length === 0 || mission.performers.some(({ id }) => performIds.includes(id))) &&
      isAsked(asked.orgPerformId, mission.performedBy.id) &&
      isAsked(asked.orgAssignId, mission.assignedBy.id) &&
      isAsked(asked.assignId, mission.assigner.id) &&
      isAsked(asked.percent, mission.reports[0]?.period) &&
      isAsked(asked.steeringLevel, mission.steeringLevel) &&
      isAsked(asked.frequencyUpdate, mission.frequency[0]) &&
      (keyword === '' || containsText(`${mission.id} ${mission.name}`, keyword)) &&
      (sourceMap === '' || containsText(originTextOf(mission), sourceMap)),
  )
}

export const updatedAt = ({ reports, assignedAt }: PracticeMission) => reports[0]?.at ?? assignedAt

function isOnSide(person: Person, mission: PracticeMission, type: number | undefined) {
  if (type === 2) return mission.assignedBy === person.unit || mission.assigner === person
  return mission.performedBy === person.unit || mission.performers.includes(person)
}

function stands({ status, isTransferred, deadline }: PracticeMission, code: number, today: Date) {
  if (code === -1) return true
  if (code === MissionStatusTab.transferred || isTransferred) {
    return code === MissionStatusTab.transferred && isTransferred
  }
  if (code === MissionStatusTab.unClosed) return isOpen({ status, isTransferred })
  if (code === MissionStatusTab.slowProgress) return deadline < today && status <= 2
  return status === code
}

const isOpen = ({ status, isTransferred }: Pick<PracticeMission, 'status' | 'isTransferred'>) =>
  status !== MissionStatusTab.end && status !== MissionStatusTab.closed && !isTransferred

const isAsked = (wanted: number | null | undefined, value: number | null | undefined) =>
  (wanted ?? null) === null || wanted === value

const isOneOf = (wanted: readonly number[], value: number) => wanted.length === 0 || wanted.includes(value)

function between(from: string | null | undefined, to: string | null | undefined) {
  if (!from && !to) return () => true
  const start = from ? startOfDay(readTime(from)) : new Date(0)
  const end = to ? endOfDay(readTime(to)) : new Date(9999, 0)
  return (date: Date | null) => date !== null && date >= start && date <= end
}

const originTextOf = ({ origin: { texts, documents, resolutions } }: PracticeMission) =>
  [...texts, ...[...documents, ...resolutions].map(({ code, title }) => `${code} ${title}`)].join('\n')

// ---- who may do what ----

/**
 * Returns a mission that involves the person or one of their units. Every call that shows or changes a mission begins
 * with this function.
 */
export function findReadableMission(bank: Bank, person: Person, id: number) {
  const mission = missionsOf(bank).find((each) => each.id === id)
  if (!mission || !mayRead(person, mission)) throw refusal('403', 'Đồng chí không có quyền xem nhiệm vụ này')
  return mission
}

function mayRead(person: Person, mission: PracticeMission) {
  const { assigner, creator, assistant, performers, assignedBy, performedBy, combinedUnits } = mission
  const units = [assignedBy, performedBy, ...combinedUnits]
  return (
    [assigner, creator, assistant, ...performers].includes(person) ||
    [person.unit, ...person.roles.map(({ unit }) => unit)].some((unit) => units.includes(unit))
  )
}

/** If no performers are named, everybody in the performing unit may report. */
export function mayReport(person: Person, mission: PracticeMission) {
  const { performers, performedBy } = mission
  const isPerformer = performers.length > 0 ? performers.includes(person) : person.unit === performedBy
  return isPerformer && isOpen(mission)
}

/** Returns the newest report if the person has written it and nobody has judged it yet. */
export function correctableReport(person: Person, mission: PracticeMission) {
  const report = mission.reports[0]
  return report?.author === person && !report.byPerformers && mayReport(person, mission) ? report : undefined
}

/** Returns who has to judge the newest report now. Null if nobody has to. */
function turnOf({ reports: [report] }: PracticeMission) {
  if (!report || report.byAssigners || report.byPerformers?.isApproved === false) return null
  return report.byPerformers ? 'byAssigners' : 'byPerformers'
}

export function mayJudge(person: Person, mission: PracticeMission) {
  const turn = turnOf(mission)
  const unit = turn === 'byPerformers' ? mission.performedBy : mission.assignedBy
  return turn !== null && isOpen(mission) && leads(person, unit)
}

export const leads = (person: Person, unit: Unit) =>
  isHead(person) && person.roles.some((role) => ['LDDV', 'TTDV'].includes(role.code) && role.unit === unit)

// ---- how a mission goes on ----

export function judge(bank: Bank, mission: PracticeMission, verdict: Verdict, newDeadline: Date | null) {
  const [report] = mission.reports as [MissionReport]
  const turn = turnOf(mission) as 'byPerformers' | 'byAssigners'
  report[turn] = verdict
  if (newDeadline) report.newDeadline = newDeadline
  if (!verdict.isApproved) mission.status = 2
  else if (turn === 'byAssigners') outcomes[report.status](mission, report, bank.now())
}

/**
 * How an approved report changes its mission, by the report's status: in progress, done, to be closed, to be extended.
 */
const outcomes: Readonly<
  Record<MissionReport['status'], (mission: PracticeMission, report: MissionReport, now: Date) => void>
> = {
  2: () => {},
  3: (mission, { completedAt }, now) => {
    mission.status = 4
    mission.endedAt = completedAt ?? now
  },
  5: (mission) => {
    mission.status = 6
  },
  7: (mission, { newDeadline }) => {
    mission.status = 2
    mission.deadline = newDeadline ?? mission.deadline
  },
}

export const refusal = (code: string, message: string) => new Refusal(code, message, 400)
