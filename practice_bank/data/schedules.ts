import { addDays, addWeeks, startOfISOWeek, subDays } from 'date-fns'
import { atTime } from '../dates'
import { hasRole, type Person } from './Person'
import { drawnPeople, personCalled } from './people'
import { chance } from './random'

/** A time when a leader is away, on business or on leave. */
export interface ScheduleEntry {
  readonly id: number
  readonly leader: Person
  readonly start: Date
  readonly end: Date
  readonly content: string
  readonly location: string
  readonly creator: Person
  readonly createdAt: Date
  readonly updatedAt: Date | null
}

/** A comment on the schedule of a week. */
export interface Direction {
  readonly id: number
  readonly monday: Date
  readonly content: string
  readonly by: Person
  readonly at: Date
}

/**
 * Invents the entries from two months ago to two months ahead. This week and the next two have only fixed entries, and
 * the week after them is full.
 */
export function inventSchedule(now: Date): ScheduleEntry[] {
  const monday = startOfISOWeek(now)
  const [fullWeek, afterIt] = [addWeeks(monday, 3), addWeeks(monday, 4)]
  const others = Array.from({ length: 240 }, (_, index) => inventEntry(index, addDays(now, index / 2 - 60)))
  return [
    ...fixedEntries(now),
    ...Array.from({ length: 23 }, (_, index) => ({
      ...inventEntry(1000 + index, addDays(fullWeek, index % 5)),
      end: atTime(addDays(fullWeek, 4), '17:30'),
    })),
    ...others.filter(({ start, end }) => end < monday || start >= afterIt),
  ]
}

function inventEntry(index: number, day: Date): ScheduleEntry {
  const { below, pick } = chance('schedule entry', index)
  const lastDay = addDays(day, below(4))
  const [content, location] = pick(errands)
  return {
    ...{ id: 16_000 + index, content, location },
    leader: pick(leaders),
    start: atTime(day, '00:00'),
    end: atTime(lastDay, '23:59'),
    creator: personCalled('tam.ly'),
    createdAt: subDays(day, 70),
    updatedAt: null,
  }
}

const leaders = drawnPeople.filter((person) => hasRole(person, 'LDDV'))

const errands = [
  ['Kiểm tra hoạt động kinh doanh của chi nhánh', 'Đà Nẵng'],
  ['Dự hội nghị ngành ngân hàng', 'Thành phố Hồ Chí Minh'],
  ['Nghỉ phép năm', 'Hà Nội'],
  ['Làm việc với đối tác', 'Hải Phòng'],
] as const

const fixedEntries = (now: Date) =>
  table(now).map(
    ({ leader, from, to, ...differences }): ScheduleEntry => ({
      creator: personCalled('tam.ly'),
      createdAt: subDays(now, 3),
      updatedAt: null,
      ...differences,
      leader: personCalled(leader),
      start: atTime(...from),
      end: atTime(...to),
    }),
  )

function table(now: Date): readonly FixedEntry[] {
  const [thursday, friday, nextMonday, nextTuesday, nextWednesday, nextThursday] = [3, 4, 7, 8, 9, 10].map(
    (days) => addDays(startOfISOWeek(now), days),
  ) as [Date, Date, Date, Date, Date, Date]
  return [
    {
      ...{ id: 31, leader: 'hung.dinh', from: [nextTuesday, '00:00'], to: [nextTuesday, '23:59'] },
      ...{ content: 'Nghỉ phép', location: 'Hà Nội' },
    },
    {
      ...{ id: 32, leader: 'hung.dinh', from: [friday, '08:00'], to: [nextMonday, '17:30'] },
      ...{ content: 'Kiểm tra hạ tầng công nghệ thông tin của chi nhánh', location: 'Cần Thơ' },
    },
    {
      ...{ id: 33, leader: 'phuong.do', from: [nextWednesday, '08:00'], to: [nextThursday, '12:00'] },
      ...{ content: 'Dự hội nghị khách hàng doanh nghiệp phía Nam', location: 'Thành phố Hồ Chí Minh' },
    },
    {
      ...{ id: 34, leader: 'minh.hoang', from: [subDays(now, 1), '08:00'], to: [now, '17:30'] },
      ...{ content: 'Làm việc với lãnh đạo thành phố', location: 'Đà Nẵng' },
    },
    {
      ...{ id: 35, leader: 'phuong.do', from: [now, '13:30'], to: [now, '17:30'], createdAt: now },
      ...{ content: 'Khám sức khỏe định kỳ', location: 'Hà Nội' },
    },
    {
      ...{ id: 36, leader: 'vinh.ho', from: [thursday, '08:00'], to: [thursday, '12:00'], updatedAt: now },
      content:
        'Khai trương phòng giao dịch, sau đó họp với ban giám đốc chi nhánh về kế hoạch bán lẻ quý tới',
      location: 'Hải Phòng',
    },
  ]
}

interface FixedEntry extends Partial<Pick<ScheduleEntry, 'createdAt' | 'updatedAt'>> {
  readonly id: number
  readonly leader: string
  readonly from: readonly [day: Date, time: string]
  readonly to: readonly [day: Date, time: string]
  readonly content: string
  readonly location: string
}

export const inventDirections = (now: Date): Direction[] => {
  const week = { monday: startOfISOWeek(now), by: personCalled('mai.duong') }
  return [
    { ...week, id: 1, content: 'Đồng ý lịch tuần.', at: atTime(subDays(week.monday, 3), '16:30') },
    {
      ...{ ...week, id: 2, at: atTime(week.monday, '08:05') },
      content: [
        'Đồng ý lịch công tác, nghỉ phép của tuần.',
        'Lãnh đạo vắng mặt bàn giao công việc bằng văn bản cho người được ủy quyền trước khi đi.',
        'Khối Công nghệ thông tin cử người trực trong thời gian Giám đốc Khối đi công tác.',
        'Báo cáo kết quả chuyến công tác trong ba ngày làm việc.',
      ].join('\n'),
    },
  ]
}
