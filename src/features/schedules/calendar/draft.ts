import { isSameDay, startOfDay } from 'date-fns'
import { formatDate } from '../../../models/dates'
import { sameWords } from '../../../models/sameWords'
import { StaffContact } from '../../../services/people/StaffContact'
import type { VacationWorkEntry, VacationWorkRequest } from '../../../services/schedules/VacationWork'
import { type Faults, isBlank } from '../../../shared/forms/faults'
import type { TextKey } from '../../../ui_kit/texts/keys'

/** An entry as it stands in its form. Times are texts like "08:00", and empty until somebody has chosen a day. */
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

/** Whole days become the working hours. */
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
  endTime: timeOf(entry.endDate).replace('23:59', '17:30'),
  location: entry.location ?? '',
})

const timeOf = (date: Date | null) => (date ? formatDate('HH:mm', date) : '')

/** A day brings its usual time. */
export const follow = (draft: EntryDraft): EntryDraft => ({
  ...draft,
  startTime: draft.startTime || (draft.startDate ? '08:00' : ''),
  endTime: draft.endTime || (draft.endDate ? '17:30' : ''),
})

export const areDaysReversed = ({ startDate, endDate }: EntryDraft) =>
  startDate !== null && endDate !== null && startDate > endDate

/** The hour alone counts. */
export const areTimesReversed = ({ startDate, startTime, endDate, endTime }: EntryDraft) =>
  startDate !== null &&
  endDate !== null &&
  isSameDay(startDate, endDate) &&
  Number.parseInt(endTime, 10) < Number.parseInt(startTime, 10)

/** What keeps it from being saved. */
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

/** What is told at once about a day or a time that has just been picked. It stays all the same. */
export function warningAfter(changes: Partial<EntryDraft>, draft: EntryDraft): TextKey | null {
  if (areDaysReversed(draft)) {
    return 'startDate' in changes ? 'start_day_too_late' : 'endDate' in changes ? 'end_day_too_early' : null
  }
  if (!areTimesReversed(draft)) return null
  if ('startDate' in changes || 'startTime' in changes) return 'start_time_too_late'
  return 'endDate' in changes || 'endTime' in changes ? 'end_time_too_early' : null
}

/** For a draft without faults. */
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

/** Whether an entry is what was asked for. A new one has got its number from the bank. */
export const isSavedAs = (request: VacationWorkRequest) => (entry: VacationWorkEntry) =>
  sameWords(
    requestOf(draftOf(entry), request.calendarVacationWorkId && entry.calendarVacationWorkId),
    request,
  )
