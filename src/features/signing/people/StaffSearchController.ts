import { wait } from '../../../platform/wait'
import { EmployeeRepository } from '../../../services/people/EmployeeRepository'
import type { StaffContact } from '../../../services/people/StaffContact'
import { PagedList } from '../../../state/PagedList'
import { StateController } from '../../../state/StateController'

/** Searches when the person stops typing for a moment. Never shows the result for an earlier text. */
export class StaffSearchController extends StateController<StaffSearchState> {
  readonly found = this.own(
    new PagedList<StaffContact, string>({
      load: async (page, keyword, signal) => {
        const { listEmp, total } = await this.employees.searchEmployees(keyword, page, { signal })
        return { rows: listEmp, total }
      },
      idOf: ({ staffId }) => staffId,
    }),
  )

  constructor(private readonly employees = new EmployeeRepository()) {
    super({ keyword: '', isSearching: false })
  }

  keywordTyped = this.latest(async (signal, keyword: string) => {
    this.emit({ keyword, isSearching: true })
    await wait(300)
    if (signal.aborted) return
    if (keyword) void this.found.load(keyword)
    this.emit({ isSearching: false })
  })
}

interface StaffSearchState {
  readonly keyword: string
  /** Whether the list still has the result for an earlier text. */
  readonly isSearching: boolean
}
