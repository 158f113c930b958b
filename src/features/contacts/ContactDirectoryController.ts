import type { SysOrganization } from '../../models/UserInfo'
import { EmployeeRepository } from '../../services/people/EmployeeRepository'
import type { StaffContact } from '../../services/people/StaffContact'
import { ListSearch } from '../../state/ListSearch'
import { PagedList } from '../../state/PagedList'
import { SessionStore } from '../../state/Session'
import { StateController } from '../../state/StateController'

/** Searches the bank's staff. Without a keyword and units, it shows the person's own unit. */
export class ContactDirectoryController extends StateController<object> {
  readonly contacts = this.own(
    new PagedList({
      load: async (page, { keyword, orgPaths }: ContactQuery, signal) => {
        const found = await this.employees.searchEmployees(keyword, page, { orgPaths, signal })
        return { rows: found.listEmp, total: found.total, hasMore: hasMore(found, page) }
      },
      idOf: ({ staffId }: StaffContact) => staffId,
    }),
  )
  readonly search = this.own(
    new ListSearch<UnitFilter>({
      filter: { units: [] },
      ask: () => this.contacts.load(this.#query),
    }),
  )

  #isChosenSinceTyping = false

  constructor(private readonly employees = new EmployeeRepository()) {
    super({})
  }

  directoryOpened() {
    return this.contacts.show(this.#query)
  }

  /** Searches when the person hasn't typed for a second. */
  keywordTyped(keyword: string) {
    this.search.keywordTyped(keyword)
    void this.#searchAfter(1000)
  }

  keywordSubmitted(keyword: string) {
    this.search.keywordTyped(keyword)
    void this.searchRequested()
  }

  /** Searches for the typed text at once. */
  searchRequested() {
    return this.#searchAfter(0)
  }

  /** Opens a contact beside the list, on tablets. A search that is still waiting doesn't close the contact. */
  contactChosen(contact: StaffContact) {
    this.#isChosenSinceTyping = true
    this.contacts.select(contact)
  }

  /** Without units, a search with a keyword finds people in all units. */
  unitsChosen(units: readonly SysOrganization[]) {
    void this.#searchAfter(0, { units })
  }

  /** Searches after a pause, in milliseconds. A new search replaces one that is still waiting. */
  readonly #searchAfter = this.latest(async (signal, pause: number, filter?: UnitFilter) => {
    this.#isChosenSinceTyping = false
    if (pause > 0) await new Promise<void>((resolve) => this.after(pause, resolve))
    if (signal.aborted) return false
    const { selected } = this.contacts.state
    // The keyword is passed as it was typed. A single space finds everybody in all units, but `ListSearch` would remove
    // it.
    const searched = this.search.requested({ keyword: this.search.state.typedKeyword, filter })
    if (selected && this.#isChosenSinceTyping) this.contacts.select(selected)
    return searched
  })

  get #query(): ContactQuery {
    const { keyword, filter } = this.search.state
    const orgPaths = filter.units.map(({ path }) => path)
    const isOpen = keyword === '' && orgPaths.length === 0
    return { keyword, orgPaths: isOpen ? [SessionStore.current.user.organizationEntity.path] : orgPaths }
  }
}

/** Whether there are more pages. After a full first page, a second one is always loaded. */
const hasMore = (
  { total, listEmp }: { total: number; listEmp: readonly unknown[] },
  { page, size }: PageOf,
) => (page === 0 ? total >= size : page * size + listEmp.length < total)

interface PageOf {
  readonly page: number
  readonly size: number
}

interface ContactQuery {
  readonly keyword: string
  readonly orgPaths: readonly string[]
}

interface UnitFilter {
  readonly units: readonly SysOrganization[]
}
