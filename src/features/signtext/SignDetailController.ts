import { refusalOf } from '../../network/refusalOf'
import { DetailFileAttach } from '../../services/files/DetailFileAttach'
import type { FileModel } from '../../services/files/FileModel'
import { FileRepository } from '../../services/files/FileRepository'
import { sessionFiles } from '../../services/files/sessionFiles'
import type { DetailSignModel } from '../../services/sign/DetailSignModel'
import type { SignInfoModel } from '../../services/sign/SignInfoModel'
import { type OpenedText, SignRepository, unreadable } from '../../services/sign/SignRepository'
import type { AdditionalRequestEntry } from '../../services/sign/TextRequests'
import type { WebSignStep } from '../../services/sign/WebSignStep'
import { type FileSigning, openAttachedFile } from '../../shared/files/openAttachedFile'
import { peopleIn, withPictures } from '../../shared/people/withPictures'
import { backgroundSigning } from '../../shared/signlists/BackgroundSigning'
import { signHome } from '../../shared/signlists/SignHomeController'
import { SignListsChangedEvent } from '../../shared/signlists/SignListsChangedEvent'
import { foundInText } from '../../shared/signtext/foundInText'
import type { SignOutcome, TextToOpen, TextToSign } from '../../shared/signtext/TextToOpen'
import { Derived } from '../../state/Derived'
import { eventBus } from '../../state/EventBus'
import { Loaded } from '../../state/Loaded'
import { SessionStore } from '../../state/Session'
import { StateController } from '../../state/StateController'
import { lookUp } from '../../ui_kit/busy/lookUp'
import { send } from '../../ui_kit/busy/send'
import { whileBusy } from '../../ui_kit/busy/whileBusy'
import { isTabletLayout } from '../../ui_kit/look/layout'
import { navigation } from '../../ui_kit/navigator/NavigationService'
import { translate } from '../../ui_kit/texts/LanguageController'
import { comingSoon, isRejectable, purposeOf, type ShownText, type Situation, showsSignGroup } from './rules'

/**
 * What the services know of one text, and what the person has done with it here. Another text gets another
 * controller, so that nothing can mix.
 */
export class SignDetailController extends StateController<SignDetailState> {
  readonly detail = this.own(
    new Loaded<DetailSignModel>(async (signal) => {
      const detail = await this.sign.getSignDetail(this.text, signal)
      if (signal.aborted) return detail
      this.#followState(detail)
      signHome().textLoaded(detail)
      return detail
    }),
  )
  readonly signInfo = this.own(
    new Loaded<SignInfoModel>(async (signal) => {
      const signInfo = await this.sign.getSignInfo(this.text, signal)
      void this.#addPictures(signInfo)
      return signInfo
    }),
  )
  readonly files = this.own(
    new Loaded<DetailFileAttach>((signal) => this.sign.getDetailAttachments(this.text, signal)),
  )
  /** Who has asked for further papers. */
  readonly requests = this.own(
    new Loaded<readonly AdditionalRequestEntry[]>((signal) =>
      this.sign.getAdditionalRequestHistory(this.text.textId, signal),
    ),
  )
  /** The steps of its signers, who may correct what they said. */
  readonly approvals = this.own(
    new Loaded<readonly WebSignStep[]>((signal) => this.sign.getWebSignInfo(this.text.textId, signal)),
  )
  /** The ways in which it may be signed. */
  readonly caTypes = this.own(
    new Loaded<readonly number[]>(async (signal) => {
      const { textId } = this.text
      const found = await this.sign.getRequestCaTypes([textId], signal)
      return found.find((each) => each.textId === textId)?.requestCaTypes ?? []
    }),
  )

  /** As the services know it. */
  readonly text: OpenedText
  readonly situation: Derived<{ readonly value: Situation | null }>
  /** What the file viewer of tablets has to know. */
  readonly signing: Derived<FileSigning['state']>

  constructor(
    readonly opened: TextToOpen,
    readonly sign = new SignRepository(),
    private readonly pictures = new FileRepository(),
  ) {
    const { textId, subType, autoReview = null } = opened
    super({ userProcessState: null, autoReview, isOpinionGiven: false, toSign: null })
    this.text = { textId, isBefore: subType === comingSoon }
    const { detail, signInfo, requests, approvals } = this
    const parts = [this, detail, signInfo, requests, approvals, backgroundSigning()]
    this.situation = this.own(new Derived(parts, () => ({ value: this.#situation() })))
    this.signing = this.own(new Derived([this.situation, this.caTypes], () => this.#signing()))
    this.own(eventBus.on(SignListsChangedEvent, (event) => this.#movedOn(event)))
  }

  /** A text that comes from no list knows its own. */
  shownWith(detail: DetailSignModel): ShownText {
    const { type, subType = null } = this.opened
    return { detail, type: type ?? detail.tabId, subType }
  }

  /** Whether the person may do more than read, and send a reminder. */
  get isForActions() {
    return !this.text.isBefore && !this.opened.readOnly
  }

  /** Why the person may not read it, which may have changed while it was open. */
  get refusal() {
    const { status, error } = this.detail.state
    const refusal = status === 'failed' ? refusalOf(error) : null
    return refusal && unreadable.includes(refusal.code) ? refusal : null
  }

  /** True when all of it is there. */
  loadRequested = async () => (await Promise.all(this.#parts.map((part) => part.load()))).every(Boolean)

  /** For `useFailedLoad`: some parts show nowhere, but decide what can be done. */
  async retry() {
    await Promise.all(this.#parts.map((part) => part.retry()))
  }

  /** Before somebody looks for an action that may be missing only because its facts are. */
  async missingRequested() {
    const isMissing = this.#parts.some(({ state }) => state.status === 'failed')
    if (isMissing) await whileBusy(() => this.retry())
  }

  get #parts() {
    const { detail, signInfo, files, requests, approvals } = this
    return [detail, signInfo, files, ...(this.isForActions ? [requests, approvals] : [])]
  }

  /** The person has done something that counts in all lists, and may have changed the files too. */
  acted(changes: Partial<SignDetailState> = {}) {
    const { textId } = this.text
    this.#lastEvent = new SignListsChangedEvent(textId, changes.userProcessState === null ? [] : [textId])
    eventBus.fire(this.#lastEvent)
    sessionFiles().clear()
    if (changes.userProcessState !== undefined) this.#hasActed = changes.userProcessState !== null
    this.emit(changes)
    void this.loadRequested()
  }
  #lastEvent: SignListsChangedEvent | null = null
  #hasActed = false

  /** A push message may have opened the text a second time. What was done there is not to be done here again. */
  #movedOn(event: SignListsChangedEvent) {
    if (event === this.#lastEvent || event.textId !== this.text.textId) return
    this.#hasActed = false
    this.emit({ userProcessState: null })
    void this.loadRequested()
  }

  /** Signing has a form of its own: a dialog on the phone, a panel at the foot of the text on the tablet. */
  signingRequested = this.single(async (signal, isReject: boolean) => {
    if (this.caTypes.state.status !== 'ready') await whileBusy(() => this.caTypes.show())
    const { text } = this.signing.state
    if (signal.aborted || !text) return
    const toSign = { ...text, isReject }
    if (isTabletLayout()) this.emit({ toSign })
    else this.signed(await navigation.showNamed('SignDialog', toSign))
  })

  /** What came of it, here or in the file viewer; nothing when the person left the form. */
  signed(outcome?: SignOutcome) {
    this.emit({ toSign: null })
    // After "changed" only the text itself can tell what it has come to.
    if (outcome) this.acted({ userProcessState: { signed: 4, rejected: 2, changed: null }[outcome] })
  }

  async openFile(file: FileModel) {
    const result = await openAttachedFile(file, {
      ending: this.ending,
      attachments: this.files.state.value ?? new DetailFileAttach(),
      signInfo: this.signInfo.state.value,
      useLegacyDownload: this.text.isBefore,
      signing: isTabletLayout() && this.isForActions ? this.signing : undefined,
    })
    if (result) this.signed(result)
    return result
  }

  /** The service turns the mark with each call. */
  importanceToggled = this.single(async () => {
    const { value: shown } = this.detail.state
    if (!shown) return
    const wanted = shown.importantMark !== 1
    const isWanted = ({ importantMark }: DetailSignModel) => (importantMark === 1) === wanted
    const marked = () => {
      this.#isMarkUnknown = false
      this.detail.change((detail) => detail.with({ importantMark: Number(wanted) }))
      signHome().importanceChanged(this.text.textId, wanted)
    }
    if (this.#isMarkUnknown) {
      const now = await lookUp(() => this.sign.getSignDetail(this.text), translate('connect-server'))
      if (!now) return
      if (isWanted(now)) return marked()
    }
    const { kind } = await send(() => this.sign.markImportant(this.text.textId), {
      success: '',
      failure: (refusal) => refusal?.message || translate('unknown'),
      ...foundInText(shown, async (text) => isWanted(await text.detail())),
    })
    if (kind === 'done') marked()
    else this.#isMarkUnknown = kind === 'unclear'
  })
  /** Nobody has told how the last call turned it. */
  #isMarkUnknown = false

  /**
   * The text knows better than the older row from which it was opened, but for the person's own texts, where the row
   * speaks of the author. What the person has done here counts more than an answer that may be older.
   */
  #followState(detail: DetailSignModel) {
    const stateOfRow = this.shownWith(detail).type === 0 ? this.opened.userProcessState : null
    if (!this.#hasActed) this.emit({ userProcessState: stateOfRow ?? detail.stateSign })
    const isFirst = this.detail.state.value === null
    if (isFirst && this.isForActions) void this.caTypes.load()
  }

  /** Nobody waits for them. Newer steps bring their own. */
  async #addPictures(signInfo: SignInfoModel) {
    const pictures = await this.pictures.findProfileImages(peopleIn(signInfo))
    if (this.signInfo.state.status === 'loading') return
    this.signInfo.change((shown) => withPictures(shown, pictures))
  }

  #signing() {
    const { value: situation } = this.situation.state
    if (!situation) return { canSign: false, canReject: false, text: null }
    const canSign = purposeOf(situation, 'tablet') === 'signature' && showsSignGroup(situation)
    const { detail, type, userProcessState } = situation
    const { status, value: requestCaTypes } = this.caTypes.state
    // Without an answer the form offers all ways, and the service decides.
    const isKnown = status === 'ready' || status === 'failed'
    return {
      canSign,
      canReject: canSign && isRejectable(situation, 'tablet'),
      text: isKnown ? { detail, type, userProcessState, requestCaTypes: requestCaTypes ?? [] } : null,
    }
  }

  #situation(): Situation | null {
    const detail = this.detail.state.value
    const { userProcessState, isOpinionGiven, autoReview } = this.state
    if (!detail || this.refusal || userProcessState === null) return null
    const { textSignNextId = null } = this.opened
    return {
      ...this.shownWith(detail),
      userProcessState,
      isOpinionGiven,
      autoReview,
      textSignNextId,
      userId: SessionStore.current.user.employeeId,
      signInfo: this.signInfo.state.value,
      approvals: this.approvals.state.value,
      requests: this.requests.state.value,
      backgroundSignStatus: backgroundSigning().state.status,
    }
  }
}

interface SignDetailState {
  /** Null until the text tells it. */
  readonly userProcessState: number | null
  readonly autoReview: number | null
  readonly isOpinionGiven: boolean
  /** What the tablet's panel is filling in. */
  readonly toSign: TextToSign | null
}
