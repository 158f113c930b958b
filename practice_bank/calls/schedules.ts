import { isSameDay } from 'date-fns'
import { containsText } from '../../src/models/diacritics'
import type { Bank } from '../Bank'
import { type Call, type Calls, envelope, limited, Refusal, Reply } from '../Call'
import { hasRole, type Person } from '../data/Person'
import { findPerson } from '../data/people'
import { type Direction, inventDirections, inventSchedule, type ScheduleEntry } from '../data/schedules'
import { atTime, dayOf, readTime, timeOf } from '../dates'
import { userRecord } from '../records'

export const scheduleCalls: Calls = {
  /** Counts the entries in these days, and how many of them are new or changed today. */
  'calendar/v1.0/vacation/count': ({ bank, person, body }: Call<Days>) => {
    const entries = entriesIn(bank, person, body)
    const counts = {
      total: entries.length,
      countCreate: entries.filter(({ createdAt }) => isToday(bank, createdAt)).length,
      countUpdate: entries.filter(
        ({ createdAt, updatedAt }) => isToday(bank, updatedAt) && !isToday(bank, createdAt),
      ).length,
    }
    return new Reply(envelope(counts))
  },

  'calendar/v1.0/vacation/search': ({ bank, person, query, body }: Call<Days & { keyword: string }>) => {
    const first = Number(query.get('page')) * Number(query.get('size'))
    return entriesIn(bank, person, body)
      .filter(({ leader, content, location }) =>
        [leader.fullName, leader.userName, content, location].some((text) =>
          containsText(text, body.keyword),
        ),
      )
      .slice(first, first + Number(query.get('size')))
      .map((entry, index) => entryRecord(bank, entry, first + index))
  },

  'calendar/v1.0/vacation/list-comment': ({ bank, person, body }: Call<Days>) => {
    checkReader(person)
    return directionsOf(bank)
      .filter(({ monday }) => dayOf(monday) >= body.fromDate && dayOf(monday) <= body.toDate)
      .map(directionRecord)
  },

  'calendar/v1.0/vacation/comment': ({ bank, person, body }: Call<NewDirection>) => {
    if (!hasRole(person, 'QLL_VIEW_VACATION_WORK')) throw refused('Đồng chí không được chỉ đạo lịch tuần')
    if (body.commentContent === '') throw refused('Chưa nhập nội dung')
    const directions = directionsOf(bank)
    directions.push({
      id: directions.length + 1,
      monday: readTime(body.startDate),
      content: limited(body.commentContent, 2000),
      by: person,
      at: bank.now(),
    })
  },

  'calendar/v1.0/vacation/save': ({ bank, person, body }: Call<EntryToSave>) => {
    checkKeeper(person)
    const entries = entriesOf(bank)
    const { calendarVacationWorkId: id } = body
    if (id === null) {
      const newest = Math.max(...entries.map((entry) => entry.id))
      const made = { id: newest + 1, creator: person, createdAt: bank.now(), updatedAt: null }
      entries.push({ ...readEntry(body), ...made })
    } else {
      const former = entryToChange(bank, id)
      entries[entries.indexOf(former)] = { ...former, ...readEntry(body), updatedAt: bank.now() }
    }
  },

  'calendar/v1.0/vacation/delete': ({ bank, person, body }: Call<EntryToDelete>) => {
    checkKeeper(person)
    const entry = entryToChange(bank, body.calendarVacationWorkId)
    filled(limited(body.reason, 1000), 'lý do')
    const entries = entriesOf(bank)
    entries.splice(entries.indexOf(entry), 1)
  },
}

const entriesOf = (bank: Bank) => bank.keep('schedule', () => inventSchedule(bank.now()))
const directionsOf = (bank: Bank) => bank.keep('directions', () => inventDirections(bank.now()))

interface Days {
  readonly fromDate: string
  readonly toDate: string
}

interface NewDirection {
  readonly startDate: string
  readonly endDate: string
  readonly commentContent: string
}

interface EntryToSave {
  readonly startDate: string
  readonly endDate: string
  readonly content: string
  readonly employeeId: number
  readonly location: string
  readonly calendarVacationWorkId: number | null
  readonly startTime: string
  readonly endTime: string
}

interface EntryToDelete {
  readonly calendarVacationWorkId: number
  readonly reason: string
}

/** Returns all entries that overlap with these days. */
function entriesIn(bank: Bank, person: Person, { fromDate, toDate }: Days) {
  checkReader(person)
  return entriesOf(bank).filter(({ start, end }) => dayOf(start) <= toDate && dayOf(end) >= fromDate)
}

function checkReader(person: Person) {
  if (!hasRole(person, 'QLL_VACATION_WORK', 'QLL_VIEW_VACATION_WORK')) {
    throw new Refusal('403', 'Bạn không có quyền xem lịch công tác, nghỉ phép')
  }
}

function checkKeeper(person: Person) {
  if (!hasRole(person, 'QLL_VACATION_WORK')) throw refused('Đồng chí không được thay đổi lịch này')
}

/** The application shows the message of a refusal if its status is 400. */
const refused = (message: string) => new Refusal('400', message, 400)

function filled(text: string, name: string) {
  if (text.trim() === '') throw refused(`Chưa nhập ${name}`)
  return text
}

function entryToChange(bank: Bank, id: number) {
  const entry = entriesOf(bank).find((each) => each.id === id)
  if (!entry) throw refused('Lịch này không còn nữa')
  if (entry.start <= bank.now()) throw refused('Lịch này đã bắt đầu')
  return entry
}

function readEntry(body: EntryToSave) {
  const [start, end] = [
    atTime(readTime(body.startDate), body.startTime),
    atTime(readTime(body.endDate), body.endTime),
  ]
  const leader = findPerson(body.employeeId)
  if (!leader) throw refused('Không tìm thấy lãnh đạo')
  if (!(start < end)) throw refused('Thời gian kết thúc phải sau thời gian bắt đầu')
  const content = filled(limited(body.content, 500), 'nội dung')
  const location = filled(limited(body.location, 250), 'địa điểm')
  return { leader, start, end, content, location }
}

const isToday = (bank: Bank, date: Date | null) => date !== null && isSameDay(date, bank.now())

const entryRecord = (bank: Bank, entry: ScheduleEntry, index: number) => ({
  calendarVacationWorkId: entry.id,
  employeeId: entry.leader.id,
  employeeFullName: entry.leader.fullName,
  content: entry.content,
  startDate: timeOf(entry.start),
  endDate: timeOf(entry.end),
  location: entry.location,
  index,
  userDTO: userRecord(entry.leader),
  creator: userRecord(entry.creator),
  isCreate: isToday(bank, entry.createdAt),
  isUpdate: isToday(bank, entry.updatedAt),
  createdDate: timeOf(entry.createdAt),
  updatedDate: entry.updatedAt && timeOf(entry.updatedAt),
})

const directionRecord = ({ id, content, by, at }: Direction) => ({
  calendarVacationWorkDirectionId: id,
  commentContent: content,
  userDTO: userRecord(by),
  userId: by.id,
  createDate: timeOf(at),
})
