import { addDays, addMinutes, isWeekend, set, startOfDay, startOfISOWeek } from 'date-fns'
import { atTime } from '../dates'
import { hasRole, type Person } from './Person'
import { drawnPeople, personCalled } from './people'
import { isPracticePerson } from './practicePeople'
import { chance } from './random'
import { findRoom, meetingRooms, type PracticeRoom } from './rooms'

export interface PracticeMeeting {
  readonly id: number
  readonly title: string
  /** Null if the meeting takes place outside of the bank's rooms. Then `otherRooms` says where. */
  readonly room: PracticeRoom | null
  readonly otherRooms: string
  readonly start: Date
  readonly end: Date
  readonly president: Person
  readonly participants: readonly Person[]
  readonly status: keyof typeof meetingStatuses
  readonly bookedBy: Person
  readonly size: number
  readonly contact: string
  /** 2 weekly, 3 monthly, 4 yearly, anything else once. */
  readonly recurrence: number
  readonly hasVisitors: boolean
  readonly summary: string | null
  readonly preparation: string | null
  readonly note: string | null
}

/** The application knows every status but 150. */
export const meetingStatuses = {
  100: 'Chờ xác nhận',
  150: 'Đang xem xét',
  200: 'Đã duyệt',
  201: 'Đã đặt phòng',
  202: 'Đã xác nhận',
  203: 'Đã kết thúc',
  300: 'Bị từ chối',
  400: 'Đã hủy',
}

export const contactOf = ({ fullName, mobile, email }: Person) => `${fullName} ${mobile} ${email}`

/** Invents the meetings from a month ago to a month ahead. The fixed meetings come first. */
export const inventMeetings = (now: Date): PracticeMeeting[] => {
  const days = Array.from({ length: 61 }, (_, index) => addDays(startOfDay(now), index - 30))
  const invented = days
    .filter((day) => !isWeekend(day))
    .flatMap((day, index) => meetingRooms.flatMap((room) => inventDay(day, index, room)))
  return [...fixedMeetings(now), ...invented.map((meeting, index) => ({ ...meeting, id: 20_000 + index }))]
}

/** Invents the meetings in a room on one day. They never overlap. */
function inventDay(day: Date, dayNumber: number, room: PracticeRoom) {
  const { below, pick } = chance('room day', dayNumber, room.id)
  const meetings: Omit<PracticeMeeting, 'id'>[] = []
  for (let first = 0; first < 16; ) {
    const next = Math.min(first + 1 + below(4), first < 8 ? 8 : 16)
    if (below(4) < room.fullness) {
      const president = pick(presidents)
      const bookedBy = pick(bookers)
      meetings.push({
        ...usual,
        room,
        start: halfHour(day, first),
        end: addMinutes(halfHour(day, next - 1), 30),
        title: pick(titles),
        president,
        participants: [pick(staff), pick(staff)],
        status: pick([200, 200, 200, 201, 201, 202]),
        bookedBy,
        size: 3 + below(12),
        contact: contactOf(bookedBy),
        recurrence: below(5),
        hasVisitors: below(4) === 0,
      })
    }
    first = next
  }
  return meetings
}

/** Returns when a half-hour slot begins. There are 16 a day: from 08:00 to 12:00 and from 13:30 to 17:30. */
export const halfHour = (day: Date, place: number) =>
  addMinutes(set(startOfDay(day), { hours: place < 8 ? 8 : 9, minutes: place < 8 ? 0 : 30 }), place * 30)

const isLeader = (person: Person) => hasRole(person, 'LDDV')
const staff = drawnPeople.filter((person) => !isLeader(person))
/** Leaves out every fifth leader, so that some leaders preside over no invented meeting. */
const presidents = [...staff, ...drawnPeople.filter(isLeader).filter((_, index) => index % 5 > 0)]
const bookers = drawnPeople.filter((person) => !isPracticePerson(person))

const titles = [
  'Họp giao ban',
  'Rà soát tiến độ dự án',
  'Họp Hội đồng tín dụng',
  'Triển khai kế hoạch kinh doanh quý',
  'Đánh giá rủi ro hoạt động',
]

const usual = { otherRooms: '', summary: null, preparation: null, note: null }

const longTitle =
  'Thống nhất phương án bố trí mặt bằng, thi công nội thất và nghiệm thu các phòng giao dịch mới tại khu vực phía Bắc'

/** `at` is the time of day. `day` is today by default. */
type FixedMeeting = Partial<PracticeMeeting> & {
  readonly at: readonly [start: string, end: string]
  readonly day?: Date
  readonly roomId?: number
  readonly by: string
}

const table = (now: Date): Readonly<Record<number, FixedMeeting>> => {
  const wednesday = addDays(startOfISOWeek(now), 2)
  const shown = { president: personCalled('chau.cong'), participants: [], title: longTitle, roomId: 5 }
  return {
    55: {
      at: ['09:00', '10:00'],
      roomId: 12,
      by: 'anna.b',
      status: 201,
      title: 'Họp nhóm phân tích nghiệp vụ',
      summary: 'Thống nhất phạm vi của đợt phát hành tiếp theo và phân công việc trong tuần.',
      preparation: 'Mỗi nhóm mang theo danh sách yêu cầu còn mở.',
      note: 'Có nước uống trong phòng.',
    },
    56: { at: ['14:00', '15:30'], roomId: 10, by: 'anna.b', status: 202, title: 'Trình bày bản thử nghiệm' },
    57: {
      at: ['16:00', '17:00'],
      roomId: 15,
      by: 'anna.b',
      status: 300,
      title: longTitle,
      president: personCalled('chau.cong'),
    },
    58: { at: ['10:00', '11:00'], roomId: 12, by: 'tung.mac', status: 201, title: 'Phỏng vấn ứng viên' },
    59: { at: ['08:15', '09:00'], roomId: 13, by: 'tung.mac', status: 200, title: 'Giao ca đầu giờ' },
    60: { at: ['12:00', '13:30'], roomId: 13, by: 'tung.mac', status: 200, title: 'Họp qua giờ nghỉ trưa' },
    61: {
      ...{ at: ['09:00', '10:30'], day: wednesday, roomId: 20, by: 'hanh.ta', status: 200 },
      title: 'Giao ban Khối Công nghệ thông tin',
      president: personCalled('hung.dinh'),
    },
    62: {
      ...{ at: ['09:00', '10:00'], day: wednesday, roomId: 25, by: 'hanh.ta', status: 200 },
      title: 'Ban chỉ đạo chuyển đổi số',
      president: personCalled('minh.hoang'),
      participants: [personCalled('hung.dinh')],
    },
    63: {
      ...{ at: ['14:00', '16:00'], day: wednesday, by: 'hanh.ta', status: 200 },
      otherRooms: 'Trung tâm Hội nghị Quốc gia',
      title: 'Hội thảo ngân hàng số',
      president: personCalled('hung.dinh'),
    },
    64: { ...shown, at: ['08:00', '08:30'], by: 'tung.mac', status: 100, recurrence: 1 },
    65: { ...shown, at: ['08:30', '09:00'], by: 'tung.mac', status: 150, recurrence: 2 },
    66: { ...shown, at: ['09:00', '10:00'], by: 'tung.mac', status: 200, recurrence: 3, hasVisitors: true },
    67: { ...shown, at: ['10:00', '10:30'], by: 'tung.mac', status: 202, recurrence: 4 },
    68: { ...shown, at: ['10:30', '11:00'], by: 'tung.mac', status: 203 },
    69: { ...shown, at: ['13:30', '14:30'], by: 'tung.mac', status: 400 },
  }
}

const fixedMeetings = (now: Date) =>
  Object.entries(table(now)).map(
    ([id, { at, day = now, roomId = 0, by, ...differences }]): PracticeMeeting => {
      const [start, end] = at.map((time) => atTime(day, time)) as [Date, Date]
      const bookedBy = personCalled(by)
      return {
        ...usual,
        title: '',
        president: personCalled('quan.trinh'),
        participants: [personCalled('thuy.vu')],
        status: 201,
        size: 5,
        contact: contactOf(bookedBy),
        recurrence: 0,
        hasVisitors: false,
        ...differences,
        ...{ id: Number(id), room: findRoom(roomId) ?? null, start, end, bookedBy },
      }
    },
  )
