import type { SysOrganization } from '../../models/UserInfo'
import { EmployeeRepository } from '../../services/people/EmployeeRepository'
import type { StaffContact } from '../../services/people/StaffContact'
import { ListSearch } from '../../state/ListSearch'
import { PagedList } from '../../state/PagedList'
import { SessionStore } from '../../state/Session'
import { StateController } from '../../state/StateController'

/** The bank's staff. Without anything to search for it begins with the person's own unit. */
export class ContactDirectoryController extends StateController<object> {
  readonly contacts = this.own(
    new PagedList({
      load: async (page, { keyword, orgPaths }: ContactQuestion, signal) => {
        const found = await this.employees.searchEmployees(keyword, page, { orgPaths, signal })
        return { rows: found.listEmp, total: found.total, hasMore: hasMore(found, page) }
      },
      idOf: ({ staffId }: StaffContact) => staffId,
    }),
  )
  readonly search = this.own(
    new ListSearch<UnitFilter>({
      filter: { units: [] },
      ask: () => this.contacts.load(this.#question),
    }),
  )

  /** Since somebody typed last. */
  #isChosen = false

  constructor(private readonly employees = new EmployeeRepository()) {
    super({})
  }

  directoryOpened() {
    return this.contacts.show(this.#question)
  }

  /** Asks when the person pauses. */
  keywordTyped(keyword: string) {
    this.search.keywordTyped(keyword)
    void this.#searchAfter(1000)
  }

  keywordSubmitted(keyword: string) {
    this.search.keywordTyped(keyword)
    void this.searchRequested()
  }

  /** What has been typed counts at once. */
  searchRequested() {
    return this.#searchAfter(0)
  }

  /** On tablets. Whoever is chosen while a search is still to come stays open beside what it finds. */
  contactChosen(contact: StaffContact) {
    this.#isChosen = true
    this.contacts.select(contact)
  }

  /** None means all of them. */
  unitsChosen(units: readonly SysOrganization[]) {
    void this.#searchAfter(0, { units })
  }

  /** Whatever is searched for takes the place of what was typed and not yet asked for. */
  readonly #searchAfter = this.latest(async (signal, pause: number, filter?: UnitFilter) => {
    this.#isChosen = false
    if (pause > 0) await new Promise<void>((resolve) => this.after(pause, resolve))
    if (signal.aborted) return false
    const { selected } = this.contacts.state
    // As it was typed: `ListSearch` would drop a single blank, which finds everybody, of all units.
    const searched = this.search.requested({ keyword: this.search.state.typedKeyword, filter })
    if (selected && this.#isChosen) this.contacts.select(selected)
    return searched
  })

  get #question(): ContactQuestion {
    const { keyword, filter } = this.search.state
    const orgPaths = filter.units.map(({ path }) => path)
    const isOpen = keyword === '' && orgPaths.length === 0
    return { keyword, orgPaths: isOpen ? [SessionStore.current.user.organizationEntity.path] : orgPaths }
  }
}

/** The service counts twenty as more than one page. */
const hasMore = (
  { total, listEmp }: { total: number; listEmp: readonly unknown[] },
  { page, size }: PageOf,
) => (page === 0 ? total >= size : page * size + listEmp.length < total)

interface PageOf {
  readonly page: number
  readonly size: number
}

interface ContactQuestion {
  readonly keyword: string
  readonly orgPaths: readonly string[]
}

interface UnitFilter {
  readonly units: readonly SysOrganization[]
}
