import { equal } from '../models/equality'
import { StateController } from './StateController'

/**
 * What a list is searched for. Nothing is asked for while somebody types or fills in a filter:
 *
 *   readonly search = this.own(
 *     new ListSearch({ filter: emptyFilter, ask: () => this.documents.load(this.search.state) }),
 *   )
 */
export class ListSearch<Filter extends object> extends StateController<ListSearchState<Filter>> {
  constructor(private readonly list: SearchedList<Filter>) {
    const { keyword = '', filter } = list
    super({ keyword, filter, typedKeyword: keyword, isPanelOpen: false })
  }

  keywordTyped(typedKeyword: string) {
    this.emit({ typedKeyword })
  }

  /** Searches for what is changed. Whatever that is, the typed keyword counts from now on. */
  requested({ keyword = this.#typed, filter }: SearchChanges<Filter> = {}) {
    this.changed({ keyword, filter })
    return this.list.ask()
  }

  /** Before the list asks for something else, such as another tab: what stands in the search field counts. */
  typedCounts() {
    if (this.#typed !== this.state.keyword) this.changed({ keyword: this.#typed })
  }

  /** Blanks alone are nothing to search for. */
  get #typed() {
    const { typedKeyword } = this.state
    return typedKeyword.trim() && typedKeyword
  }

  /** For the list itself, which asks when it is shown. */
  changed(changes: SearchChanges<Filter>) {
    const former = this.state
    const keyword = changes.keyword ?? former.keyword
    const filter = { ...former.filter, ...changes.filter }
    const typedKeyword = changes.keyword ?? former.typedKeyword
    this.emit({ keyword, filter, typedKeyword, isPanelOpen: false })
    if (keyword !== former.keyword || !equal(filter, former.filter)) this.list.onAnother?.()
  }

  /** The tablet's panel over the list. */
  panelShown(isPanelOpen: boolean) {
    this.emit({ isPanelOpen })
  }
}

export interface ListSearchState<Filter> {
  /** In force, as the filter is. */
  readonly keyword: string
  readonly filter: Filter
  /** What stands in the search field. */
  readonly typedKeyword: string
  readonly isPanelOpen: boolean
}

/** A choice that is left out stays. */
interface SearchChanges<Filter> {
  readonly keyword?: string
  readonly filter?: Partial<Filter> | undefined
}

interface SearchedList<Filter> {
  /** At first. */
  readonly filter: Filter
  readonly keyword?: string
  ask(): Promise<boolean | undefined>
  /** Before it asks. What was found for the former search no longer counts. */
  onAnother?(): void
}
