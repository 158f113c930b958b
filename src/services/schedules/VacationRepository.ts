import { formatDate } from '../../models/dates'
import { cutInt, named, optional, record } from '../../models/record'
import { ApiClient } from '../../network/ApiClient'
import { registry } from '../../state/ServiceRegistry'

/** The entries of a week, and how many of them are new or changed. */
export class VacationCounts extends record('VacationCounts', {
  total: optional(cutInt()),
  create: named('countCreate', optional(cutInt())),
  update: named('countUpdate', optional(cutInt())),
}) {}

/** The schedule of work and vacation. */
export class VacationRepository {
  constructor(private readonly client = registry.get(ApiClient)) {}

  /** Both days included. */
  async count(fromDate: Date, toDate: Date, signal?: AbortSignal) {
    const body = { fromDate: formatDate('yyyy-MM-dd', fromDate), toDate: formatDate('yyyy-MM-dd', toDate) }
    return VacationCounts.fromJson(await this.client.ask('calendar/v1.0/vacation/count', body, { signal }))
  }
}
