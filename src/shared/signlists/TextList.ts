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

/** Texts to sign, with what they are searched for. Each part of a tab keeps its rows while another one shows. */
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
  /** The parts of a tab share it. */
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

  /** The usual days move on at midnight, and then kept rows are out of date. */
  get query(): DatedSearch {
    const { keyword, filter } = this.search.state
    return { ...this.state, keyword, filter, day: formatDate('yyyy-MM-dd', new Date()) }
  }

  /**
   * For who wants to act on all that stands here: asks, when it is called, whether more has come since. A text that is called
   * otherwise by now is another one. Of rows that weren't loaded only their number is known.
   */
  growth() {
    const { query } = this
    const { rows, total } = this.texts.state
    const names = new Set(rows.map(nameOf))
    return async () => {
      const page = new PageRequest({ page: 0, size: Math.max(names.size, 20) })
      const now = await this.repository.getSignHomeList(page, query)
      const areKnown = now.rows.map((row) => names.has(nameOf(row)))
      const shown = names.size < total ? areKnown.slice(0, areKnown.lastIndexOf(true) + 1) : areKnown
      return (now.total ?? 0) > total || shown.includes(false)
    }
  }

  #load(page: PageRequest, search: SignListSearch, signal: AbortSignal) {
    void signOptions().show()
    return this.repository.getSignHomeList(page, search, signal)
  }
}

const nameOf = ({ textId, title }: DigitalSignModel) => `${textId} - ${title}`

/** Under which a list keeps the total of a part of its tab. */
export const partKey = (states: readonly number[]) => states.join()

interface DatedSearch extends SignListSearch {
  readonly day: string
}
