import { formatDate } from '../../models/dates'
import { equal } from '../../models/equality'
import { PageRequest } from '../../models/paging'
import type { DigitalSignModel } from '../../services/sign/DigitalSignModel'
import { SignRepository } from '../../services/sign/SignRepository'
import {
  type SignListFilter,
  type SignListPart,
  type SignListSearch,
  signListRequest,
} from '../../services/sign/signListRequest'
import { ListSearch } from '../../state/ListSearch'
import { PagedList } from '../../state/PagedList'
import { StateController } from '../../state/StateController'
import { signOptions } from './signOptions'

/** Texts to sign, with their search. Each part of a tab keeps its rows while another part is shown. */
export class TextList extends StateController<SignListPart> {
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
  /** All parts of a tab share this search. */
  readonly search: ListSearch<SignListFilter>

  constructor(
    { keyword, filter, ...part }: SignListSearch,
    private readonly repository = new SignRepository(),
  ) {
    super(part)
    this.search = this.own(
      new ListSearch({
        ...{ keyword, filter },
        ask: () => this.texts.load(this.query),
        onAnother: () => this.texts.forgetOthers(),
      }),
    )
  }

  /**
   * Contains today's date, because the default period of a search changes at midnight. Older rows are then out of date.
   */
  get query(): DatedSearch {
    const { keyword, filter } = this.search.state
    return { ...this.state, keyword, filter, day: formatDate('yyyy-MM-dd', new Date()) }
  }

  /**
   * Remembers the texts of this list. The returned function asks the bank whether the list now contains new texts. A
   * text whose title has changed counts as new. For rows that aren't loaded, only their number is compared.
   */
  growth() {
    const { query } = this
    const { rows, total } = this.texts.state
    const names = new Set(rows.map(nameOf))
    const isKnown = (row: DigitalSignModel) => names.has(nameOf(row))
    const areAllLoaded = names.size >= total
    return async () => {
      const page = new PageRequest({ page: 0, size: Math.max(names.size, 20) })
      const now = await this.repository.getSignHomeList(page, query)
      if ((now.total ?? 0) > total) return true
      if (areAllLoaded) return !now.rows.every(isKnown)
      // Rows behind the last known one may have moved up from further pages, so they don't count.
      const lastKnown = now.rows.findLastIndex(isKnown)
      return !now.rows.slice(0, lastKnown + 1).every(isKnown)
    }
  }

  #load(page: PageRequest, search: SignListSearch, signal: AbortSignal) {
    void signOptions().show()
    return this.repository.getSignHomeList(page, search, signal)
  }
}

const nameOf = ({ textId, title }: DigitalSignModel) => `${textId} - ${title}`

/** Returns the key under which the rows and the total of a part of a tab are stored. */
export const partKey = (states: readonly number[]) => states.join()

interface DatedSearch extends SignListSearch {
  readonly day: string
}
