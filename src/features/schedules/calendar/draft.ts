import { isSameDay, startOfDay } from 'date-fns'
import { formatDate } from '../../../models/dates'
import { sameWords } from '../../../models/sameWords'
import { StaffContact } from '../../../services/people/StaffContact'
import type { VacationWorkEntry, VacationWorkRequest } from '../../../services/schedules/VacationWork'
import { type Faults, isBlank } from '../../../shared/forms/faults'
import type { TextKey } from '../../../ui_kit/texts/keys'
import { isInEvening } from './rules'

/** The values in the form for an entry. Times look like "08:00", and are empty until a day is chosen. */
export interface EntryDraft {
  readonly leader: StaffContact | null
  readonly content: string
  readonly startDate: Date | null
  readonly startTime: string
  readonly endDate: Date | null
  readonly endTime: string
  readonly location: string
}

export const emptyDraft: EntryDraft = {
  ...{ leader: null, content: '', location: '' },
  ...{ startDate: null, startTime: '', endDate: null, endTime: '' },
}

/** Returns the values for an entry. Whole days (00:00 to 23:59) become working hours. */
export const draftOf = (entry: VacationWorkEntry): EntryDraft => ({
  leader: new StaffContact({
    staffId: entry.employeeId ?? 0,
    employeeId: entry.employeeId,
    fullName: entry.employeeFullName ?? '',
  }),
  content: entry.content ?? '',
  startDate: entry.startDate && startOfDay(entry.startDate),
  startTime: timeOf(entry.startDate).replace('00:00', '08:00'),
  endDate: entry.endDate && startOfDay(entry.endDate),
  endTime: isInEvening(entry) ? timeOf(entry.endDate) : timeOf(entry.endDate).replace('23:59', '17:30'),
  location: entry.location ?? '',
})

const timeOf = (date: Date | null) => (date ? formatDate('HH:mm', date) : '')

/** Adds the usual time to a day that has none. */
export const follow = (draft: EntryDraft): EntryDraft => ({
  ...draft,
  startTime: draft.startTime || (draft.startDate ? '08:00' : ''),
  endTime: draft.endTime || (draft.endDate ? '17:30' : ''),
})

export const areDaysReversed = ({ startDate, endDate }: EntryDraft) =>
  startDate !== null && endDate !== null && startDate > endDate

export const areTimesReversed = ({ startDate, startTime, endDate, endTime }: EntryDraft) =>
  startDate !== null && endDate !== null && isSameDay(startDate, endDate) && endTime < startTime

export const entryFaults = (draft: EntryDraft): Faults<EntryDraft> => ({
  leader: !draft.leader && ['boss', 'not_empty'],
  content: isBlank(draft.content) && ['content', 'not_empty'],
  startDate:
    (!draft.startDate && ['work_start', 'not_empty']) ||
    (areDaysReversed(draft) && 'start_day_too_late') ||
    (areTimesReversed(draft) && 'start_time_too_late_to_save'),
  endDate: !draft.endDate && ['work_end', 'not_empty'],
  location: isBlank(draft.location) && ['location', 'not_empty'],
})

/** Returns the warning for a day or time that was just chosen. The choice stays in the form. */
export function warningAfter(changes: Partial<EntryDraft>, draft: EntryDraft): TextKey | null {
  if (areDaysReversed(draft)) {
    if ('startDate' in changes) return 'start_day_too_late'
    return 'endDate' in changes ? 'end_day_too_early' : null
  }
  if (!areTimesReversed(draft)) return null
  if ('startDate' in changes || 'startTime' in changes) return 'start_time_too_late'
  return 'endDate' in changes || 'endTime' in changes ? 'end_time_too_early' : null
}

export const requestOf = (draft: EntryDraft, id: number | null): VacationWorkRequest => ({
  startDate: dayText(draft.startDate),
  endDate: dayText(draft.endDate),
  content: draft.content,
  employeeId: draft.leader?.staffId ?? 0,
  location: draft.location,
  calendarVacationWorkId: id,
  startTime: draft.startTime,
  endTime: draft.endTime,
})

const dayText = (date: Date | null) => (date ? formatDate('yyyy-MM-dd', date) : '')

/** Whether an entry is the one that was sent. For a new entry the id doesn't count, because the bank has chosen it. */
export const isSavedAs = (request: VacationWorkRequest) => (entry: VacationWorkEntry) =>
  sameWords(
    requestOf(draftOf(entry), request.calendarVacationWorkId && entry.calendarVacationWorkId),
    request,
  )
