import type { DocumentStateOption, UserTab } from '../../models/DocumentFilterCatalog'
import { SignList } from '../../services/sign/SignList'
import { emptyFilter } from '../../services/sign/signListRequest'
import { backgroundSigning } from './BackgroundSigning'
import { partKey, TextList } from './TextList'

/** One of the person's tabs. */
export class SignTab extends TextList {
  constructor(readonly tab: UserTab) {
    const [first] = tab.stateList
    const chosen = tab.stateList.find(({ isDefault }) => isDefault) ?? first
    super({ tabId: tab.id, ...placeOf(chosen), keyword: '', filter: emptyFilter })
  }

  /** Somebody turns to it, and doesn't just come back from one of its texts. */
  opened() {
    if (this.tab.id !== SignList.authorised) return
    // Others may have begun to sign its texts, and what came of it was perhaps never told.
    void backgroundSigning().checked({ tellsLast: true })
    if (this.texts.state.status !== 'loading') void this.texts.reload()
  }

  shown() {
    void this.texts.show(this.query)
  }

  async partSelected(part: DocumentStateOption) {
    this.search.typedCounts()
    this.emit(placeOf(part))
    await this.texts.show(this.query)
  }

  /** Another screen leads to the texts of this state, and has counted all of them just now. */
  statusRequested(status: number | undefined) {
    const { stateList } = this.tab
    const part =
      stateList.find(({ states }) => states[0] === status) ??
      stateList.find(({ states }) => states.includes(status ?? Number.NaN))
    if (part) this.emit(placeOf(part))
    this.search.changed({ keyword: '', filter: emptyFilter })
    this.texts.outOfDate(({ states }) => partKey(states) === partKey(this.state.states))
  }

  /** On the phone the tabs share one search bar, which is empty after each change. */
  searchCleared() {
    const { importantMark, personId } = this.search.state.filter
    this.search.changed({ keyword: '', filter: { ...emptyFilter, importantMark, personId } })
  }
}

/** Without any part the services give all. */
const placeOf = (part?: DocumentStateOption) => ({
  states: part?.states ?? [-1],
  mediaType: part?.mediaType ?? null,
})
