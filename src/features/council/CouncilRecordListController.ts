import { addDays, startOfDay } from 'date-fns'
import { bankNow } from '../../models/dates'
import type { CouncilRecord } from '../../services/council/CouncilRecord'
import { CouncilRepository, type CouncilSearch } from '../../services/council/CouncilRepository'
import { ListSearch } from '../../state/ListSearch'
import { PagedList } from '../../state/PagedList'
import { StateController } from '../../state/StateController'

/** The council's records of a period. At first the period is from 30 days ago to 30 days ahead. */
export class CouncilRecordListController extends StateController<object> {
  readonly records = this.own(
    new PagedList<CouncilRecord, CouncilSearch>({
      load: (page, search, signal) => this.repository.findMeetingRecords(page, search, signal),
      idOf: ({ id }) => id,
    }),
  )
  readonly search = this.own(new ListSearch({ filter: usualDays(), ask: () => this.opened() }))

  constructor(private readonly repository = new CouncilRepository()) {
    super({})
  }

  opened(): Promise<boolean | undefined> {
    return this.records.show(this.#query)
  }

  pulled() {
    this.search.typedCounts()
    return this.records.load(this.#query)
  }

  get #query(): CouncilSearch {
    const { keyword, filter } = this.search.state
    return { keyword, ...filter }
  }
}

export function usualDays(): CouncilDays {
  const today = startOfDay(bankNow())
  return { fromDate: addDays(today, -30), toDate: addDays(today, 30) }
}

export type CouncilDays = Pick<CouncilSearch, 'fromDate' | 'toDate'>
