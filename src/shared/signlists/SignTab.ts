import type { DocumentStateOption, UserTab } from '../../models/DocumentFilterCatalog'
import { SignList } from '../../services/sign/SignList'
import { emptyFilter } from '../../services/sign/signListRequest'
import { backgroundSigning } from './BackgroundSigning'
import { partKey, TextList } from './TextList'

export class SignTab extends TextList {
  constructor(readonly tab: UserTab) {
    const [first] = tab.stateList
    const chosen = tab.stateList.find(({ isDefault }) => isDefault) ?? first
    super({ tabId: tab.id, ...placeOf(chosen), keyword: '', filter: emptyFilter })
  }

  /** Called when people open the tab, but not when they return from one of its texts. */
  opened() {
    if (this.tab.id !== SignList.authorised) return
    // Other people may have started to sign these texts. Shows the outcome, because this person may not have seen it
    // yet.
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

  /**
   * Called when another screen opens the texts in this state. That screen has shown their number, so the list has to
   * show all of them: clear the search and the filter.
   */
  statusRequested(status: number | undefined) {
    const { stateList } = this.tab
    const part =
      stateList.find(({ states }) => states[0] === status) ??
      stateList.find(({ states }) => states.includes(status ?? Number.NaN))
    if (part) this.emit(placeOf(part))
    this.search.changed({ keyword: '', filter: emptyFilter })
    this.texts.outOfDate(({ states }) => partKey(states) === partKey(this.state.states))
  }

  /** On phones the tabs share one search bar, which is cleared when people change the tab. */
  searchCleared() {
    const { importantMark, personId } = this.search.state.filter
    this.search.changed({ keyword: '', filter: { ...emptyFilter, importantMark, personId } })
  }
}

/** Returns what a part of the tab searches for. A tab without parts searches for all texts: [-1]. */
const placeOf = (part?: DocumentStateOption) => ({
  states: part?.states ?? [-1],
  mediaType: part?.mediaType ?? null,
})
