import { sessionFiles } from '../../services/files/sessionFiles'
import type { DigitalSignModel } from '../../services/sign/DigitalSignModel'
import { SignRepository } from '../../services/sign/SignRepository'
import type { SignListSearch } from '../../services/sign/signListRequest'
import { SignListsChangedEvent } from '../../shared/signlists/SignListsChangedEvent'
import { TextList } from '../../shared/signlists/TextList'
import type { TextsToSign } from '../../shared/signlists/TextsToSign'
import type { SignOutcome } from '../../shared/signtext/TextToOpen'
import { eventBus } from '../../state/EventBus'
import { SessionStore } from '../../state/Session'
import { StateController } from '../../state/StateController'
import { Ticked } from '../../state/Ticked'
import { send } from '../../ui_kit/busy/send'
import { translate } from '../../ui_kit/texts/LanguageController'

/** Texts of which some are ticked to be signed together. Each selection begins with what the list was searched for. */
export class SignListController extends StateController<SignListState> {
  readonly list: TextList
  readonly ticked = this.own(new Ticked<DigitalSignModel>(({ textId }) => textId))

  constructor(
    search: SignListSearch,
    private readonly repository = new SignRepository(),
  ) {
    super({ total: 0, toSign: null })
    const filter = { ...search.filter, importantMark: null }
    this.list = this.own(new TextList({ ...search, filter }, repository))
    const { texts } = this.list
    this.own(texts.subscribe(() => this.emit({ total: Math.max(this.state.total, texts.state.total) })))
    this.own(eventBus.on(SignListsChangedEvent, ({ textId }) => textId !== null && this.#movedOn(textId)))
  }

  started() {
    return this.list.searchRequested()
  }

  /** A push message may open a text over the selection. Once signed there, it would keep the others from it. */
  #movedOn(id: number) {
    this.ticked.all(this.ticked.state.rows.filter(({ textId }) => textId === id))
    void this.list.texts.reload()
  }

  /** Signing takes over when it is known in how far these texts can be signed together. */
  signingRequested = this.single(async () => {
    const textIds = this.ticked.state.rows.map(({ textId }) => textId)
    const asked = textIds.slice(0, SessionStore.current.multiSignBatchSize)
    let signType = 1
    const isKnown = await send(
      async () => {
        signType = await this.repository.getSignTypes(asked)
      },
      { failure: translate('error_unknown') },
    )
    if (!isKnown) return null
    const toSign = { type: this.list.state.search.tabId, textIds, signType }
    this.emit({ toSign })
    return toSign
  })

  /** What came of it; nothing when the person left the form. True when the selection is over. */
  signed(outcome?: SignOutcome) {
    this.emit({ toSign: null })
    if (!outcome) return false
    textsSigned()
    return true
  }
}

/** Files may have changed with the texts. Which of them still wait only the bank knows. */
export function textsSigned() {
  sessionFiles().clear()
  eventBus.fire(new SignListsChangedEvent())
}

interface SignListState {
  /** Of all texts to choose from: the most that any search has found. */
  readonly total: number
  /** Until it has been dealt with, nothing else can be ticked. */
  readonly toSign: TextsToSign | null
}
