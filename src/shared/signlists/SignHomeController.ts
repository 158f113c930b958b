import type { DetailSignModel } from '../../services/sign/DetailSignModel'
import { eventBus } from '../../state/EventBus'
import { perSession, SessionStore } from '../../state/Session'
import { StateController } from '../../state/StateController'
import { SignListsChangedEvent } from './SignListsChangedEvent'
import type { SignListToOpen } from './SignListToOpen'
import { SignTab } from './SignTab'

export const signHome = perSession(() => new SignHomeController())

/**
 * The person's tabs with texts to sign. On tablets several tabs are open at once, each on a page of its own.
 *
 *   signHome().importanceChanged(textId, true)
 */
export class SignHomeController extends StateController<SignHomeState> {
  readonly tabs = SessionStore.current.user.tabList.map((tab) => this.own(new SignTab(tab)))

  constructor() {
    super({ tabId: SessionStore.current.user.tabList[0]?.id ?? null })
    this.own(
      eventBus.on(SignListsChangedEvent, ({ doneIds }) => {
        for (const { texts } of this.tabs) texts.doneWith(doneIds)
        this.outOfDate()
      }),
    )
  }

  tabWithId(id: number | null | undefined) {
    return this.tabs.find(({ tab }) => tab.id === id)
  }

  /** Called when a page opens. Without a `listKind` it shows the same tab as last time. */
  pageOpened({ listKind, statuses }: Partial<SignListToOpen> = {}) {
    const tabId = this.tabWithId(listKind)?.tab.id ?? this.state.tabId
    if (statuses) this.tabWithId(tabId)?.statusRequested(statuses[0])
    this.emit({ tabId })
  }

  tabShown(tab: SignTab) {
    this.emit({ tabId: tab.tab.id })
    tab.shown()
  }

  /** Called on phones, where the tabs share one page. */
  tabSelected(tabId: number) {
    if (tabId === this.state.tabId) return
    this.tabWithId(tabId)?.searchCleared()
    this.emit({ tabId })
  }

  /** Reloads the lists, each as soon as it is on the screen. */
  outOfDate() {
    for (const { texts } of this.tabs) texts.outOfDate()
  }

  /** Changes the rows of the text, without loading anything. */
  importanceChanged(textId: number, isImportant: boolean) {
    const importantMark = Number(isImportant)
    for (const { texts } of this.tabs) texts.change(textId, (text) => text.with({ importantMark }))
  }

  /**
   * Copies the values of a text that has just loaded to its rows, which may be older. Lists that are loading are left
   * out, because their new rows are just as recent.
   */
  textLoaded({ textId, priorityId, importantMark }: DetailSignModel) {
    for (const { texts } of this.tabs) {
      if (texts.state.status === 'loading') continue
      texts.change(textId, (text) =>
        text.priorityId === priorityId && text.importantMark === importantMark
          ? text
          : text.with({ priorityId, importantMark }),
      )
    }
  }
}

interface SignHomeState {
  /** The tab that was shown last. Null for people without tabs. */
  readonly tabId: number | null
}
