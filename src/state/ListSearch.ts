import { equal } from '../models/equality'
import { StateController } from './StateController'

/**
 * The keyword and the filter of a list. Typing and filling in the filter don't search yet, only `requested` does.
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

  /** Applies the changes and searches. Without a `keyword`, the text in the search field is used. */
  requested({ keyword = this.#typed, filter }: SearchChanges<Filter> = {}) {
    this.changed({ keyword, filter })
    return this.list.ask()
  }

  /** Applies the text in the search field without searching. Call this before another tab or chip loads the list. */
  typedCounts() {
    if (this.#typed !== this.state.keyword) this.changed({ keyword: this.#typed })
  }

  /** The text in the search field. Spaces alone count as an empty text. */
  get #typed() {
    const { typedKeyword } = this.state
    return typedKeyword.trim() && typedKeyword
  }

  /** Applies the changes without searching, for a list that loads when it is shown. */
  changed(changes: SearchChanges<Filter>) {
    const former = this.state
    const keyword = changes.keyword ?? former.keyword
    const filter = { ...former.filter, ...changes.filter }
    const typedKeyword = changes.keyword ?? former.typedKeyword
    this.emit({ keyword, filter, typedKeyword, isPanelOpen: false })
    if (keyword !== former.keyword || !equal(filter, former.filter)) this.list.onAnother?.()
  }

  /** Opens or closes the filter panel that covers the list on tablets. */
  panelShown(isPanelOpen: boolean) {
    this.emit({ isPanelOpen })
  }
}

export interface ListSearchState<Filter> {
  /** The list is searched for this keyword now. The text in the search field may be newer. */
  readonly keyword: string
  readonly filter: Filter
  readonly typedKeyword: string
  readonly isPanelOpen: boolean
}

/** Values that are left out don't change. */
interface SearchChanges<Filter> {
  readonly keyword?: string
  readonly filter?: Partial<Filter> | undefined
}

interface SearchedList<Filter> {
  /** The initial filter. */
  readonly filter: Filter
  readonly keyword?: string
  ask(): Promise<boolean | undefined>
  /** Called when the keyword or the filter has changed, before the list loads. The old rows no longer fit then. */
  onAnother?(): void
}
