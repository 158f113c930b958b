import { addMinutes, getDay, startOfDay, subDays } from 'date-fns'
import { dayOf } from '../dates'
import type { PracticeDocument } from './documents'
import type { Person } from './Person'
import { findPerson, personCalled } from './people'
import { chance } from './random'
import { findUnit, isWithin, type Unit } from './units'

/** Everything that is reported to one leader on one day. */
export interface PracticeReport {
  readonly id: number
  /** "2024-03-05" */
  readonly day: string
  readonly leader: Person
  /** People who get a copy. */
  readonly receivers: Person[]
  readonly lines: ReportLine[]
  /** The latest first. */
  readonly directions: Direction[]
}

export interface ReportLine {
  readonly id: number
  readonly writer: Person
  readonly document: PracticeDocument
  readonly comment: string | null
  readonly isImportant: boolean
}

/** A leader's comment on a report. */
interface Direction {
  readonly id: number
  readonly comment: string
  readonly writtenAt: Date
}

/** Invents the reports of the last hundred days, the newest first. There are none on Sundays. */
export function inventReports(now: Date, documents: readonly PracticeDocument[]): PracticeReport[] {
  const documentsByGroup = organGroups.map((group) =>
    documents.filter(({ signer }) => isWithin(signer.unit, group.path)),
  )
  const linesBy = (writerId: number, daysAgo: number) => {
    const { below, pick } = chance('report', writerId * 100_000 + daysAgo * 1000)
    return documentsByGroup.flatMap((documents) =>
      Array.from({ length: 1 + below(6) }, () => ({
        writer: personOf(writerId),
        document: pick(documents),
        comment: pick(comments),
        isImportant: below(4) === 0,
      })),
    )
  }
  return Array.from({ length: 100 }, (_, daysAgo) => ({ daysAgo, date: subDays(now, daysAgo) }))
    .filter(({ date }) => getDay(date) !== 0)
    .flatMap(({ daysAgo, date }) =>
      [...writersByLeader].map(([leaderId, writerIds]) => {
        const id = leaderId * 1000 + daysAgo
        const lines = writerIds.flatMap((writerId) => linesBy(writerId, daysAgo))
        return {
          ...emptyReport(id, dayOf(date), personOf(leaderId)),
          lines: lines.map((line, index) => ({ id: id * 100 + index, ...line })),
        }
      }),
    )
}

/** Reports with fixed ids. Each replaces the invented report to the same leader on the same day. */
export function fixedReports(
  now: Date,
  invented: readonly PracticeDocument[],
  documentOf: (id: number) => PracticeDocument,
): PracticeReport[] {
  const lineOf = (writer: string, document: PracticeDocument, comment: string) => ({
    writer: personCalled(writer),
    document,
    comment,
    isImportant: false,
  })
  return [
    {
      ...emptyReport(31, dayOf(now), personCalled('hung.dinh')),
      // Tests need 45 different documents, some of them from division 400.
      lines: invented.slice(0, 45).map((document, index) => ({
        ...lineOf('hanh.ta', document, comments[index % comments.length] ?? ''),
        ...(index < 2 && {
          comment: 'Kính trình Lãnh đạo xem xét. '
            .repeat(6)
            .slice(0, 149 + index)
            .concat('.'),
        }),
        id: 3100 + index,
        isImportant: index % 8 === 3,
      })),
      directions: Array.from({ length: 25 }, (_, index) => ({
        id: 3125 - index,
        comment: directions[index % directions.length] ?? '',
        writtenAt: addMinutes(startOfDay(now), 360 - index * 10),
      })),
    },
    {
      ...emptyReport(88, dayOf(subDays(now, 5)), personCalled('minh.hoang')),
      receivers: [personCalled('hung.dinh')],
      lines: [5005, 5006].map((id) => ({ ...lineOf('quan.trinh', documentOf(id), comments[0] ?? ''), id })),
    },
  ]
}

export const emptyReport = (id: number, day: string, leader: Person): PracticeReport => ({
  id,
  day,
  leader,
  receivers: [],
  lines: [],
  directions: [],
})

/** The division from which a document comes, or the unit if it belongs to no division. */
export const organGroupOf = ({ signer }: PracticeDocument): Unit =>
  organGroups.find(({ path }) => isWithin(signer.unit, path)) ?? signer.unit

const writersByLeader: ReadonlyMap<number, readonly number[]> = new Map([
  [1007, [1003]],
  [1008, [1003, 1011]],
  [1005, [1004]],
])

const organGroups = [200, 300, 400, 500, 600, 700, 800, 900].flatMap((id) => findUnit(id) ?? [])

const comments = [
  'Kính trình Lãnh đạo cho ý kiến chỉ đạo.',
  'Đơn vị đã hoàn thành theo kế hoạch, không có vướng mắc.',
  'Còn chờ ý kiến của Khối Tài chính Kế toán, dự kiến hoàn thành trong tuần.',
  'Đề nghị gia hạn thời gian báo cáo thêm năm ngày làm việc do khối lượng hồ sơ lớn.',
]

const directions = [
  'Đã xem. Triển khai theo đề xuất.',
  'Đề nghị làm rõ tiến độ và báo cáo lại trong ngày.',
  'Giao các đơn vị liên quan phối hợp, hoàn thành trước thứ Sáu.',
]

function personOf(id: number) {
  const person = findPerson(id)
  if (!person) throw new Error(`There is nobody with the id ${id}`)
  return person
}
