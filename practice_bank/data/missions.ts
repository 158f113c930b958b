import { addDays, subDays } from 'date-fns'
import { isHead, type Person } from './Person'
import { drawnPeople } from './people'
import { type Chance, chance } from './random'
import { findUnit, type Unit } from './units'

/** A mission that one unit has given to another. */
export interface PracticeMission extends MissionFacts {
  readonly id: number
  deadline: Date
  status: MissionStatus
  endedAt: Date | null
  /** The newest first, like everything that is added to a mission. */
  readonly reports: MissionReport[]
  readonly instructions: Instruction[]
}

/** The values with which a mission was assigned. */
export interface MissionFacts {
  readonly name: string
  readonly typeId: number
  readonly assigner: Person
  readonly creator: Person
  readonly assistant: Person | null
  readonly assignedBy: Unit
  readonly performedBy: Unit
  /** If this is empty, the whole unit performs the mission. */
  readonly performers: readonly Person[]
  readonly combinedUnits: readonly Unit[]
  readonly assignedAt: Date
  readonly isOnTime: boolean
  /** Whether the performing unit has passed the mission on to another unit. */
  readonly isTransferred: boolean
  readonly importance: number
  readonly steeringLevel: number
  /** How often the performers report: a key of `reportFrequencies`, and the day. `[2, '3']` means every Wednesday. */
  readonly frequency: readonly [kind: number, detail: string]
  readonly needsDocument: boolean
  readonly target: string
  readonly result: string
  readonly records: string
  readonly origin: MissionOrigin
  readonly files: readonly MissionFile[]
  readonly references: readonly MissionDocument[]
  readonly parts: readonly MissionPart[]
  /** Whether only the mission's name and units are known. */
  readonly isBare: boolean
}

/** 1 not begun, 2 in progress, 3 done, 4 ended, 5 to be closed, 6 closed, 7 to be extended. */
export type MissionStatus = 1 | 2 | 3 | 4 | 5 | 6 | 7

export interface MissionOrigin {
  readonly texts: readonly string[]
  readonly files: readonly MissionFile[]
  readonly documents: readonly MissionDocument[]
  readonly resolutions: readonly MissionDocument[]
}

export interface MissionFile {
  readonly name: string
  readonly path: string
}

export interface MissionDocument {
  readonly id: number
  readonly code: string
  readonly title: string
}

/** A mission that is a part of another mission. */
export interface MissionPart {
  readonly name: string
  readonly performedBy: Unit
  readonly deadline: Date
  readonly status: MissionStatus | null
  readonly done: string | null
}

/** The report of a performer, and the verdicts of both units' leaders. The performing unit judges first. */
export interface MissionReport extends Said {
  readonly id: number
  readonly author: Person
  readonly at: Date
  byPerformers: Verdict | null
  byAssigners: Verdict | null
}

/** The part of a report that people can correct. */
export interface Said {
  status: 2 | 3 | 5 | 7
  /** How far the mission has come: a key of `periods`. */
  period: number | null
  reason: string
  done: string
  doing: string
  difficulties: string
  proposal: string
  note: string
  newDeadline: Date | null
  completedAt: Date | null
  files: readonly MissionFile[]
  documents: readonly MissionDocument[]
}

export interface Verdict {
  readonly isApproved: boolean
  readonly comment: string
}

export interface Instruction {
  readonly id: number
  readonly author: Person
  readonly at: Date
  content: string
}

export const missionTypeNames: Readonly<Record<number, string>> = {
  1: 'Nhiệm vụ theo nghị quyết của Hội đồng quản trị',
  2: 'Nhiệm vụ theo kết luận họp giao ban',
  5: 'Nhiệm vụ do Ban Tổng Giám đốc giao',
  7: 'Nhiệm vụ phát sinh của đơn vị',
}

export const periods: Readonly<Record<number, string>> = {
  1: 'Dưới 25%',
  2: 'Từ 25% đến 50%',
  3: 'Từ 50% đến 75%',
  4: 'Trên 75%',
}

export const steeringLevels: Readonly<Record<number, string>> = {
  1: 'Hội đồng quản trị',
  2: 'Ban Tổng Giám đốc',
  3: 'Lãnh đạo đơn vị',
}

export const importanceNames: Readonly<Record<number, string>> = {
  1: 'Bình thường',
  2: 'Quan trọng',
  3: 'Rất quan trọng',
}

export const reportFrequencies: Readonly<Record<number, string>> = {
  1: 'Hàng ngày',
  2: 'Hàng tuần',
  3: 'Hàng tháng',
  4: 'Hàng quý',
  5: 'Theo ngày cụ thể',
}

/** Invents the missions of the last 500 days, the newest first. */
export function inventMissions(now: Date): PracticeMission[] {
  const typeIds = Object.keys(missionTypeNames).map(Number)
  return Array.from({ length: 5000 }, (_, index) => {
    const id = 50_000 - index
    const { below, pick } = chance('mission', id)
    const assignedBy = pick(assigningUnits)
    const assignedAt = subDays(now, Math.floor(index / 10) + 1)
    const deadline = addDays(assignedAt, 7 + below(60))
    const isDue = deadline < now
    const endedAt = addDays(assignedAt, 3 + below(70))
    const isEnded = endedAt < now && below(10) < (isDue ? 9 : 4)
    const name = pick(names)
    const typeId = below(2) === 0 ? 5 : pick(typeIds)
    const assigner =
      drawnPeople.find((person) => person.unit === assignedBy && isHead(person)) ?? pick(drawnPeople)
    const performedBy = pick(performersOf(assignedBy))
    const isBegun = isEnded || below(4) > 0
    const more = chance('mission facts', id)
    const status = isEnded ? 4 : isBegun ? more.pick(statusesUnderWay) : 1
    const facts = { name, typeId, assigner, assignedBy, performedBy, assignedAt }
    const mission: PracticeMission = {
      ...inventFacts(id, facts, more),
      id,
      deadline,
      status,
      endedAt: isEnded ? endedAt : null,
      reports: [],
      instructions: [],
      isTransferred: status === 2 && more.below(12) === 0,
    }
    if (isBegun) mission.reports.push(inventReport(mission, isEnded ? 3 : (status as 2), more))
    return mission
  })
}

/** Invents all values that aren't given. */
export function inventFacts(
  id: number,
  facts: GivenFacts,
  { below, pick }: Chance = chance('mission facts', id),
): MissionFacts {
  const staff = drawnPeople.filter((person) => person.unit === facts.performedBy && !isHead(person))
  return {
    creator: facts.assigner,
    assistant: null,
    performers: staff.slice(0, below(4)),
    combinedUnits: [],
    isOnTime: below(2) === 0,
    isTransferred: false,
    importance: 1 + below(3),
    steeringLevel: 1 + below(3),
    frequency: pick([
      [1, ''],
      [2, `${1 + below(7)}`],
      [3, `${1 + below(28)}`],
    ] as const),
    needsDocument: below(3) === 0,
    target: 'Hoàn thành đúng hạn, đúng yêu cầu.',
    result: 'Báo cáo kết quả thực hiện kèm hồ sơ minh chứng.',
    records: '',
    origin: { texts: ['Kết luận họp giao ban'], files: [], documents: [], resolutions: [] },
    files: [],
    references: [],
    parts: [],
    isBare: false,
    ...facts,
  }
}

type GivenFacts = Partial<MissionFacts> &
  Pick<MissionFacts, 'name' | 'typeId' | 'assigner' | 'assignedBy' | 'performedBy' | 'assignedAt'>

const approved: Verdict = { isApproved: true, comment: 'Đồng ý.' }

/** Both units have already approved the invented report, unless the mission still waits for their decision. */
function inventReport(
  mission: PracticeMission,
  status: Said['status'],
  { below, pick }: Chance,
): MissionReport {
  const isJudged = mission.status === 4 || status === 2
  return {
    id: mission.id * 1000,
    author: mission.performers[0] ?? mission.assigner,
    at: mission.endedAt ?? addDays(mission.assignedAt, below(2)),
    ...emptyReport,
    status,
    period: status === 2 ? 1 + below(4) : null,
    done: pick(workDone),
    doing: 'Đang phối hợp với các đơn vị liên quan để hoàn thiện',
    newDeadline: status === 7 ? addDays(mission.deadline, 14) : null,
    completedAt: status === 3 ? mission.endedAt : null,
    byPerformers: isJudged ? approved : null,
    byAssigners: isJudged ? approved : null,
  }
}

export const emptyReport: Said = {
  status: 2,
  period: null,
  reason: '',
  done: '',
  doing: '',
  difficulties: '',
  proposal: '',
  note: '',
  newDeadline: null,
  completedAt: null,
  files: [],
  documents: [],
}

const unitsOf = (ids: readonly number[]) => ids.flatMap((id) => findUnit(id) ?? [])

const board = 100
const divisions = [200, 300, 400, 500, 600, 700, 800, 900]

/** The board assigns as many missions as all divisions together. */
const assigningUnits = unitsOf([...divisions.map(() => board), ...divisions])

const performersOf = (unit: Unit) =>
  unit.id === board ? unitsOf([...divisions, 8510, 8515, 8518, 8534]) : unit.children

/** Status 6 is missing: no invented mission was closed. */
const statusesUnderWay = [2, 2, 2, 2, 2, 2, 3, 3, 5, 7] as const

const workDone = [
  'Đã hoàn thành khảo sát hiện trạng và thống nhất phương án với các đơn vị',
  'Đã trình dự thảo lần một, đang tiếp thu ý kiến góp ý',
  'Đã hoàn thành các đầu việc theo kế hoạch tuần',
]

const names = [
  'Hoàn thiện phương án chuyển đổi số quy trình cấp tín dụng',
  'Rà soát danh mục khách hàng có nợ cần chú ý',
  'Xây dựng kế hoạch kinh doanh quý tới',
  'Báo cáo kết quả triển khai chương trình tiết kiệm chi phí',
  'Triển khai hệ thống xác thực điện tử tại quầy giao dịch',
  'Kiểm tra việc tuân thủ quy định phòng, chống rửa tiền tại các chi nhánh',
  'Tổ chức đào tạo nghiệp vụ cho cán bộ mới',
  'Đề xuất giải pháp tăng tỷ lệ tiền gửi không kỳ hạn',
  'Hoàn thành hồ sơ quyết toán công trình trụ sở mới',
]
