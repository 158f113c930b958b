import { refusalOf } from '../../network/refusalOf'
import { sessionFiles } from '../../services/files/sessionFiles'
import type { DigitalSignModel } from '../../services/sign/DigitalSignModel'
import { SignRepository, unreadable } from '../../services/sign/SignRepository'
import type { SignListSearch } from '../../services/sign/signListRequest'
import { SignListsChangedEvent } from '../../shared/signlists/SignListsChangedEvent'
import { TextList } from '../../shared/signlists/TextList'
import type { TextsToSign } from '../../shared/signlists/TextsToSign'
import { isWaitingIn } from '../../shared/signtext/isInCharge'
import type { SignOutcome } from '../../shared/signtext/TextToOpen'
import { eventBus } from '../../state/EventBus'
import { SessionStore } from '../../state/Session'
import { StateController } from '../../state/StateController'
import { Ticked } from '../../state/Ticked'
import { lookUp } from '../../ui_kit/busy/lookUp'
import { whileBusy } from '../../ui_kit/busy/whileBusy'
import { isTabletLayout } from '../../ui_kit/look/layout'
import { translate } from '../../ui_kit/texts/LanguageController'

/** The logic for ticking texts and signing them together. `search` is what people have searched for before. */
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
    this.own(eventBus.on(SignListsChangedEvent, (event) => event !== this.#lastEvent && this.#movedOn(event)))
  }

  started() {
    return this.list.search.requested()
  }

  /**
   * Unticks texts that were signed elsewhere: on a page that a push message has opened, or late by another device. If
   * one of them stayed ticked, the bank would refuse all others, too.
   */
  #movedOn({ textIds }: SignListsChangedEvent) {
    const { rows } = this.ticked.state
    const named = rows.filter(({ textId }) => textIds.includes(textId))
    return this.#untickHandled(textIds.length > 0 ? named : rows)
  }

  /**
   * Asks the bank how the ticked texts can be signed together. Returns what the form needs, or null after a failure.
   */
  signingRequested = this.single(async () => {
    const textIds = this.ticked.state.rows.map(({ textId }) => textId)
    const first = textIds.slice(0, SessionStore.current.multiSignBatchSize)
    let isHandled = false
    const signType = await lookUp(
      () => this.repository.getSignTypes(first),
      (refusal) => {
        isHandled = refusal !== null && handledCodes.includes(refusal.code)
        return (isHandled && refusal?.message) || translate('error_unknown')
      },
    )
    if (signType === null) {
      if (isHandled) await this.#changedElsewhere()
      return null
    }
    const toSign = { type: this.list.state.tabId, textIds: isTabletLayout() ? textIds : first, signType }
    this.emit({ toSign })
    return toSign
  })

  /**
   * Called when the form has closed. If people have closed it without signing, there is no `outcome`. Returns true if
   * all ticked texts were signed.
   */
  async signed(outcome?: SignOutcome, toSign = this.state.toSign) {
    this.emit({ toSign: null })
    if (!outcome || !toSign) return false
    this.#lastEvent = new SignListsChangedEvent(null, outcome === 'changed' ? [] : toSign.textIds)
    textsSigned(this.#lastEvent)
    if (outcome === 'changed') await this.#changedElsewhere()
    else await this.#untickSigned(toSign.textIds)
    return outcome !== 'changed' && this.ticked.state.rows.length === 0
  }

  #lastEvent: SignListsChangedEvent | null = null

  /** Phones sign only as many texts as the bank accepts at once. The others stay ticked for the next time. */
  async #untickSigned(signedIds: readonly number[]) {
    const { rows } = this.ticked.state
    this.ticked.all(rows.filter(({ textId }) => signedIds.includes(textId)))
    if (signedIds.length >= rows.length) return
    const total = this.state.total - signedIds.length
    await this.list.texts.reload()
    this.emit({ total })
  }

  /**
   * Unticks the texts that were handled elsewhere. The bank's refusal doesn't say which ones these are, so this checks
   * all ticked texts.
   */
  #changedElsewhere() {
    return whileBusy(() => this.#untickHandled(this.ticked.state.rows))
  }

  async #untickHandled(texts: readonly DigitalSignModel[]) {
    const waiting = await Promise.all(texts.map(({ textId }) => this.#isWaiting(textId)))
    const { ids } = this.ticked.state
    this.ticked.all(texts.filter(({ textId }, index) => !waiting[index] && ids.has(textId)))
    void this.list.texts.reload()
  }

  async #isWaiting(textId: number) {
    try {
      const detail = await this.repository.getSignDetail({ textId, isBefore: false }, this.ending)
      return isWaitingIn(this.list.state.tabId, detail, SessionStore.current.user.employeeId)
    } catch (error) {
      return !unreadable.includes(refusalOf(error)?.code ?? '')
    }
  }
}

/** The bank refuses with these codes if one of the texts was handled elsewhere, or withdrawn. */
const handledCodes = ['4001', '4002']

/**
 * Reloads the lists and drops the stored files, which may have changed. Only the bank knows which texts are still
 * waiting.
 */
export function textsSigned(event = new SignListsChangedEvent()) {
  sessionFiles().clear()
  eventBus.fire(event)
}

interface SignListState {
  /** The number of texts to choose from. A search may show fewer texts, so this is the highest total so far. */
  readonly total: number
  /** The texts in the open form. Nothing else can be ticked until it closes. */
  readonly toSign: TextsToSign | null
}
