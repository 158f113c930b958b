import { isSameDay } from 'date-fns'
import type { Bank } from '../Bank'
import { type Call, type Calls, envelope, Refusal, Reply } from '../Call'
import { hasRole } from '../data/Person'
import { inventSchedule } from '../data/schedules'
import { dayOf } from '../dates'

const scheduleOf = (bank: Bank) => bank.keep('schedule', () => inventSchedule(bank.now()))

export const scheduleCalls: Calls = {
  /** What lies in these days, and what of it is new or changed today. */
  'calendar/v1.0/vacation/count': ({ bank, person, body }: Call<{ fromDate: string; toDate: string }>) => {
    if (!hasRole(person, 'QLL_VACATION_WORK', 'QLL_VIEW_VACATION_WORK')) {
      throw new Refusal('403', 'Bạn không có quyền xem lịch công tác, nghỉ phép')
    }
    const entries = scheduleOf(bank).filter(
      ({ firstDay, lastDay }) => dayOf(firstDay) <= body.toDate && dayOf(lastDay) >= body.fromDate,
    )
    const isToday = (date: Date | null) => date !== null && isSameDay(date, bank.now())
    const counts = {
      total: entries.length,
      countCreate: entries.filter(({ createdAt }) => isToday(createdAt)).length,
      countUpdate: entries.filter(({ createdAt, updatedAt }) => isToday(updatedAt) && !isToday(createdAt))
        .length,
    }
    return new Reply(envelope(counts))
  },
}
