import { endOfISOWeek } from 'date-fns'
import { formatDate } from '../../models/dates'
import { cutInt, named, optional, record } from '../../models/record'
import { ApiClient } from '../../network/ApiClient'
import { registry } from '../../state/ServiceRegistry'
import { VacationWorkComment, VacationWorkEntry, type VacationWorkRequest } from './VacationWork'

/** The number of entries in a week, and how many of them are new or changed. */
export class VacationCounts extends record('VacationCounts', {
  total: optional(cutInt()),
  create: named('countCreate', optional(cutInt())),
  update: named('countUpdate', optional(cutInt())),
}) {}

/** The calendar of the leaders' work and vacation. A week is identified by its Monday. */
export class VacationRepository {
  constructor(private readonly client = registry.get(ApiClient)) {}

  async count(monday: Date, signal?: AbortSignal) {
    const path = 'calendar/v1.0/vacation/count'
    return VacationCounts.fromJson(await this.client.ask(path, daysOf(monday), { signal }))
  }

  /** Returns all entries that touch the week, from all pages. */
  async search(monday: Date, keyword: string, signal?: AbortSignal) {
    const body = { keyword, ...daysOf(monday) }
    const found = new Map<number | VacationWorkEntry, VacationWorkEntry>()
    for (let page = 0; ; page++) {
      const query = { page, size: pageSize }
      const reply = await this.client.ask('calendar/v1.0/vacation/search', body, { query, signal })
      const entries = VacationWorkEntry.listFromJson(reply)
      const known = found.size
      for (const entry of entries) found.set(entry.calendarVacationWorkId ?? entry, entry)
      // Also stops after a page without new entries, in case the service repeats the last page for ever.
      if (entries.length < pageSize || found.size === known) return [...found.values()]
    }
  }

  async listComments(monday: Date, signal?: AbortSignal) {
    const path = 'calendar/v1.0/vacation/list-comment'
    return VacationWorkComment.listFromJson(await this.client.ask(path, daysOf(monday), { signal }))
  }

  async comment(monday: Date, commentContent: string) {
    const { fromDate: startDate, toDate: endDate } = daysOf(monday)
    await this.client.ask('calendar/v1.0/vacation/comment', { startDate, endDate, commentContent })
  }

  async save(request: VacationWorkRequest) {
    await this.client.ask('calendar/v1.0/vacation/save', request)
  }

  async delete(calendarVacationWorkId: number, reason: string) {
    await this.client.ask('calendar/v1.0/vacation/delete', { calendarVacationWorkId, reason })
  }
}

const pageSize = 20

const daysOf = (monday: Date) => ({
  fromDate: formatDate('yyyy-MM-dd', monday),
  toDate: formatDate('yyyy-MM-dd', endOfISOWeek(monday)),
})
