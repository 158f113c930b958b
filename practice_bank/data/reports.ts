import { getDay, subDays } from 'date-fns'
import { dayOf } from '../dates'
import type { PracticeDocument } from './documents'
import type { Person } from './Person'
import { findPerson } from './people'
import { chance } from './random'
import { findUnit, isWithin, type Unit } from './units'

/** Documents of which somebody reports to one leader on one day. */
export interface PracticeReport {
  readonly id: number
  /** "2024-03-05" */
  readonly day: string
  readonly writer: Person
  readonly leader: Person
  readonly lines: readonly ReportLine[]
}

export interface ReportLine {
  readonly id: number
  readonly document: PracticeDocument
  readonly comment: string
  readonly isImportant: boolean
  readonly organGroup: Unit
}

/** Those of the last hundred days, the newest first; nobody reports on Sundays. */
export function inventReports(now: Date, documents: readonly PracticeDocument[]): readonly PracticeReport[] {
  const { below, pick } = chance(7)
  let nextId = 70_000
  const documentsByGroup = organGroups.map((organGroup) => ({
    organGroup,
    documents: documents.filter(({ signer }) => isWithin(signer.unit, organGroup.path)),
  }))
  return Array.from({ length: 100 }, (_, days) => subDays(now, days))
    .filter((day) => getDay(day) !== 0)
    .flatMap((day) =>
      writers.flatMap(([writerId, leaderIds]) => {
        const lines = documentsByGroup.flatMap(({ organGroup, documents }) =>
          Array.from({ length: 1 + below(6) }, () => ({
            id: nextId++,
            document: pick(documents),
            comment: pick(comments),
            isImportant: below(4) === 0,
            organGroup,
          })),
        )
        return leaderIds.map((leaderId) => ({
          id: nextId++,
          day: dayOf(day),
          writer: personOf(writerId),
          leader: personOf(leaderId),
          lines,
        }))
      }),
    )
}

/** Who reports to whom. */
const writers: readonly (readonly [writerId: number, leaderIds: readonly number[]])[] = [
  [1003, [1007, 1008]],
  [1004, [1005]],
  [1011, [1008]],
]

const organGroups = [200, 300, 400, 500, 600, 700, 800, 900].flatMap((id) => findUnit(id) ?? [])

const comments = [
  'Kính trình Lãnh đạo cho ý kiến chỉ đạo.',
  'Đơn vị đã hoàn thành theo kế hoạch, không có vướng mắc.',
  'Còn chờ ý kiến của Khối Tài chính Kế toán, dự kiến hoàn thành trong tuần.',
  'Đề nghị gia hạn thời gian báo cáo thêm năm ngày làm việc do khối lượng hồ sơ lớn.',
]

function personOf(id: number) {
  const person = findPerson(id)
  if (!person) throw new Error(`There is nobody with the id ${id}`)
  return person
}
