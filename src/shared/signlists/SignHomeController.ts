import type { DetailSignModel } from '../../services/sign/DetailSignModel'
import { eventBus } from '../../state/EventBus'
import { perSession, SessionStore } from '../../state/Session'
import { StateController } from '../../state/StateController'
import { SignListsChangedEvent } from './SignListsChangedEvent'
import type { SignListToOpen } from './SignListToOpen'
import { SignTab } from './SignTab'

export const signHome = perSession(() => new SignHomeController())

/**
 * The person's tabs of texts to sign. On the tablet several are open at once, each in its page.
 *
 *   signHome().importanceChanged(textId, true)
 */
export class SignHomeController extends StateController<SignHomeState> {
  readonly tabs = SessionStore.current.user.tabList.map((tab) => this.own(new SignTab(tab)))

  constructor() {
    super({ tabId: SessionStore.current.user.tabList[0]?.id ?? null })
    this.own(
      eventBus.on(SignListsChangedEvent, ({ doneIds }) => {
        for (const { texts } of this.tabs) {
          texts.doneWith(doneIds)
          texts.outOfDate()
        }
      }),
    )
  }

  tabWithId(id: number | null | undefined) {
    return this.tabs.find(({ tab }) => tab.id === id)
  }

  /** A page opens. Without a tab it is the one that was shown last. */
  pageOpened({ listKind, statuses }: Partial<SignListToOpen> = {}) {
    const tabId = this.tabWithId(listKind)?.tab.id ?? this.state.tabId
    if (statuses) this.tabWithId(tabId)?.statusRequested(statuses[0])
    this.emit({ tabId })
  }

  tabShown(tab: SignTab) {
    this.emit({ tabId: tab.tab.id })
    tab.shown()
  }

  /** On the phone. */
  tabSelected(tabId: number) {
    if (tabId === this.state.tabId) return
    this.tabWithId(tabId)?.searchCleared()
    this.emit({ tabId })
  }

  /** Changes the row of the text, and asks for nothing. */
  importanceChanged(textId: number, isImportant: boolean) {
    const importantMark = Number(isImportant)
    for (const { texts } of this.tabs) texts.change(textId, (text) => text.with({ importantMark }))
  }

  /** What a text says itself is newer than its row. A list that is being asked for hears it from the bank. */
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
  /** The one that was shown last; null for people who have none. */
  readonly tabId: number | null
}
