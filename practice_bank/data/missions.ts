import { addDays, subDays } from 'date-fns'
import { isHead, type Person } from './Person'
import { drawnPeople } from './people'
import { chance } from './random'
import { findUnit, type Unit } from './units'

/** A mission that one unit has given to another. */
export interface PracticeMission {
  readonly id: number
  readonly name: string
  readonly typeId: number
  readonly assigner: Person
  readonly assignedBy: Unit
  readonly performedBy: Unit
  readonly assignedAt: Date
  readonly deadline: Date
  status: MissionStatus
  endedAt: Date | null
}

/** As the services call them: not begun, in progress, ended. */
type MissionStatus = 1 | 2 | 4

export const missionTypeNames: Readonly<Record<number, string>> = {
  1: 'Nhiệm vụ theo nghị quyết của Hội đồng quản trị',
  2: 'Nhiệm vụ theo kết luận họp giao ban',
  5: 'Nhiệm vụ do Ban Tổng Giám đốc giao',
  7: 'Nhiệm vụ phát sinh của đơn vị',
}

/** Those of the last eighteen months, the newest first. */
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
    return {
      id,
      name: pick(names),
      typeId: below(2) === 0 ? 5 : pick(typeIds),
      assigner:
        drawnPeople.find((person) => person.unit === assignedBy && isHead(person)) ?? pick(drawnPeople),
      assignedBy,
      performedBy: pick(performersOf(assignedBy)),
      assignedAt,
      deadline,
      status: isEnded ? 4 : below(4) === 0 ? 1 : 2,
      endedAt: isEnded ? endedAt : null,
    }
  })
}

const unitsOf = (ids: readonly number[]) => ids.flatMap((id) => findUnit(id) ?? [])

const board = 100
const divisions = [200, 300, 400, 500, 600, 700, 800, 900]

/** The board gives missions to twelve units, and much more often than a division to its departments. */
const assigningUnits = unitsOf([...divisions.map(() => board), ...divisions])

const performersOf = (unit: Unit) =>
  unit.id === board ? unitsOf([...divisions, 8510, 8515, 8518, 8534]) : unit.children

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
