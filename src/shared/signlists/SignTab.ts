import type { DocumentStateOption, UserTab } from '../../models/DocumentFilterCatalog'
import { emptyFilter } from '../../services/sign/signListRequest'
import { BackgroundSigning } from './BackgroundSigning'
import { TextList } from './TextList'

/** One of the person's tabs. It asks when it is shown, and not for what it still has. */
export class SignTab extends TextList {
  #isShown = false
  #isOutOfDate = false

  constructor(readonly tab: UserTab) {
    const [first] = tab.stateList
    const chosen = tab.stateList.find(({ isDefault }) => isDefault) ?? first
    super({ tabId: tab.id, ...placeOf(chosen), keyword: '', filter: emptyFilter })
  }

  /** A page shows it, until that calls what comes back. */
  shown() {
    this.#isShown = true
    // Others may have begun to sign its texts, and what came of it was perhaps never told.
    if (this.tab.id === byAuthorisation) void BackgroundSigning.ofSession().checked()
    void this.#show()
    return () => {
      this.#isShown = false
    }
  }

  async partSelected(part: DocumentStateOption) {
    this.searchChanged(placeOf(part))
    await this.#show()
  }

  /** Another screen leads to the texts of this state, and has counted all of them. */
  statusRequested(status: number | undefined) {
    const { stateList } = this.tab
    const part =
      stateList.find(({ states }) => states[0] === status) ??
      stateList.find(({ states }) => states.includes(status ?? Number.NaN))
    this.searchChanged({ ...(part && placeOf(part)), keyword: '', filter: emptyFilter })
  }

  /** On the phone the tabs share one search bar, which is empty after each change. */
  searchCleared() {
    const { importantMark, personId } = this.state.search.filter
    this.searchChanged({ keyword: '', filter: { ...emptyFilter, importantMark, personId } })
  }

  /** Some of its texts have moved on. */
  textsChanged() {
    this.texts.forgetOthers()
    // An answer on its way may be older.
    if (this.#isShown || this.texts.state.status === 'loading') void this.texts.reload()
    else this.#isOutOfDate = true
  }

  async #show() {
    const isOutOfDate = this.#isOutOfDate || this.tab.id === byAuthorisation
    this.#isOutOfDate = false
    const shown = this.texts.show(this.search)
    await (isOutOfDate && this.texts.state.status !== 'loading' ? this.texts.reload() : shown)
  }
}

const byAuthorisation = 7

/** Without any part the services give all. */
const placeOf = (part?: DocumentStateOption) => ({
  states: part?.states ?? [-1],
  mediaType: part?.mediaType ?? null,
})
