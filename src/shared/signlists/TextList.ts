import { formatDate } from '../../models/dates'
import { equal } from '../../models/equality'
import type { PageRequest } from '../../models/paging'
import type { DigitalSignModel } from '../../services/sign/DigitalSignModel'
import { SignRepository } from '../../services/sign/SignRepository'
import {
  type SignListFilter,
  type SignListSearch,
  signListRequest,
} from '../../services/sign/signListRequest'
import { PagedList } from '../../state/PagedList'
import { StateController } from '../../state/StateController'
import { signOptions } from './signOptions'

/** Texts to sign, with what they are searched for. Each part of a tab keeps its rows while another one shows. */
export class TextList extends StateController<TextListState> {
  readonly texts = this.own(
    new PagedList<DigitalSignModel, DatedSearch>({
      load: (page, search, signal) => this.#load(page, search, signal),
      idOf: ({ textId }) => textId,
      keyOf: ({ states }) => partKey(states),
      isSameQuery: (shown, asked) =>
        shown.day === asked.day && equal(signListRequest(shown).body, signListRequest(asked).body),
      fits: ({ importantMark }, search) => {
        const wanted = signListRequest(search).body.importantMark
        return wanted === null || wanted === Number(importantMark === 1)
      },
    }),
  )

  constructor(
    search: SignListSearch,
    private readonly repository = new SignRepository(),
  ) {
    super({ search, typedKeyword: search.keyword, isFilterOpen: false })
  }

  /** Nothing is searched while somebody types. */
  keywordTyped(typedKeyword: string) {
    this.emit({ typedKeyword })
  }

  /** The panel of the tablet. */
  filterShown(isFilterOpen: boolean) {
    this.emit({ isFilterOpen })
  }

  /** Without a keyword it is the one that stands in the field. */
  async searchRequested({
    keyword = this.state.typedKeyword,
    filter = this.state.search.filter,
  }: {
    readonly keyword?: string
    readonly filter?: SignListFilter
  } = {}) {
    this.searchChanged({ keyword, filter })
    await this.texts.load(this.search)
  }

  /** Asks for nothing yet. */
  protected searchChanged(changes: Partial<SignListSearch>) {
    const shown = this.state.search
    const search = { ...shown, ...changes }
    // The parts of a tab share keyword and filter.
    const isAnother = search.keyword !== shown.keyword || !equal(search.filter, shown.filter)
    if (isAnother) this.texts.forgetOthers()
    const typedKeyword = changes.keyword ?? this.state.typedKeyword
    this.emit({ search, typedKeyword, isFilterOpen: false })
  }

  /** The usual days move on at midnight, and then kept rows are out of date. */
  protected get search(): DatedSearch {
    return { ...this.state.search, day: formatDate('yyyy-MM-dd', new Date()) }
  }

  #load(page: PageRequest, search: SignListSearch, signal: AbortSignal) {
    void signOptions().show()
    return this.repository.getSignHomeList(page, search, signal)
  }
}

/** Under which a list keeps the total of a part of its tab. */
export const partKey = (states: readonly number[]) => states.join()

interface TextListState {
  readonly search: SignListSearch
  /** What stands in the search field. */
  readonly typedKeyword: string
  readonly isFilterOpen: boolean
}

interface DatedSearch extends SignListSearch {
  readonly day: string
}
