import { equal } from '../../models/equality'
import { refusalOf } from '../../network/refusalOf'
import { DetailFileAttach } from '../../services/files/DetailFileAttach'
import type { FileModel } from '../../services/files/FileModel'
import { FileRepository } from '../../services/files/FileRepository'
import { sessionFiles } from '../../services/files/sessionFiles'
import type { DetailSignModel } from '../../services/sign/DetailSignModel'
import { opinionGiven, type SignInfoModel } from '../../services/sign/SignInfoModel'
import { SignPart } from '../../services/sign/SignList'
import { type OpenedText, SignRepository, unreadable } from '../../services/sign/SignRepository'
import type { AdditionalRequestEntry } from '../../services/sign/TextRequests'
import type { WebSignStep } from '../../services/sign/WebSignStep'
import { type FileSigning, openAttachedFile } from '../../shared/files/openAttachedFile'
import { loadedSteps } from '../../shared/people/loadedSteps'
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
import { send } from '../../ui_kit/busy/send'
import { whileBusy } from '../../ui_kit/busy/whileBusy'
import { isTabletLayout } from '../../ui_kit/look/layout'
import { navigation } from '../../ui_kit/navigator/NavigationService'
import {
  hasLeft,
  isOfOpinions,
  isRejectable,
  placeNow,
  purposeOf,
  type Question,
  type ShownText,
  type Situation,
  showsSignGroup,
  type TextPlace,
} from './rules'

/**
 * Loads everything about one text, and remembers what the person has done with it here. Each text has its own
 * controller.
 */
export class SignDetailController extends StateController<SignDetailState> {
  readonly detail = this.own(
    new Loaded<DetailSignModel>(async (signal) => {
      const detail = await this.sign.getSignDetail(this.text, signal)
      if (signal.aborted) return detail
      const { title, description } = detail
      this.#read = { title, description, ...this.#read }
      this.#follow(detail)
      if (this.isForActions) void this.caTypes.show()
      signHome().textLoaded(detail)
      return detail
    }),
  )
  readonly signInfo = this.own(
    loadedSteps<SignInfoModel>(
      (signal) => this.sign.getSignInfo(this.text, signal),
      (people) => this.pictures.findProfileImages(people),
    ),
  )
  readonly files = this.own(
    new Loaded<DetailFileAttach>(async (signal) => {
      const files = await this.sign.getDetailAttachments(this.text, signal)
      if (!signal.aborted) this.#read = { files, ...this.#read }
      return files
    }),
  )
  /** The requests for further papers. */
  readonly requests = this.own(
    new Loaded<readonly AdditionalRequestEntry[]>((signal) =>
      this.sign.getAdditionalRequestHistory(this.text.textId, signal),
    ),
  )
  /** The steps of the signers. People may be able to correct the comment of their own step. */
  readonly approvals = this.own(
    new Loaded<readonly WebSignStep[]>((signal) => this.sign.getWebSignInfo(this.text.textId, signal)),
  )
  /** The ways in which the text may be signed. */
  readonly caTypes = this.own(
    new Loaded<readonly number[]>(async (signal) => {
      const { textId } = this.text
      const found = await this.sign.getRequestCaTypes([textId], signal)
      return found.find((each) => each.textId === textId)?.requestCaTypes ?? []
    }),
  )

  readonly situation: Derived<{ readonly value: Situation | null }>
  /** Tells the file viewer of tablets how people can sign the text there. */
  readonly signing: Derived<FileSigning['state']>

  constructor(
    readonly opened: TextToOpen,
    readonly sign = new SignRepository(),
    private readonly pictures = new FileRepository(),
  ) {
    const { type = null, subType = null, userProcessState = null, autoReview = null } = opened
    super({ place: { type, subType, userProcessState }, autoReview, answeredId: null, toSign: null })
    const { detail, signInfo, requests, approvals } = this
    const parts = [this, detail, signInfo, requests, approvals, backgroundSigning()]
    this.situation = this.own(new Derived(parts, () => ({ value: this.#situation() })))
    this.signing = this.own(new Derived([this.situation, this.files, this.caTypes], () => this.#signing()))
    this.own(eventBus.on(SignListsChangedEvent, (event) => this.#movedOn(event)))
  }

  /** Identifies the text. `isBefore` means that the person's turn is still to come. */
  get text(): OpenedText {
    return { textId: this.opened.textId, isBefore: this.state.place.subType === SignPart.comingSoon }
  }

  /** Returns the text with its list: the one from which people have opened it, or else the one that the text names. */
  shownWith(detail: DetailSignModel): ShownText {
    const { type, subType } = this.state.place
    return { detail, type: type ?? detail.tabId, subType }
  }

  /** Whether the person can do more with the text than send a reminder. */
  get isForActions() {
    return !this.text.isBefore && !this.opened.readOnly
  }

  /** The bank's refusal if the person may not read the text, or not any more. Otherwise null. */
  get refusal() {
    const { status, error } = this.detail.state
    const refusal = status === 'failed' ? refusalOf(error) : null
    return refusal && unreadable.includes(refusal.code) ? refusal : null
  }

  /** Returns true if everything has loaded. */
  loadRequested = () => this.#ask((part) => part.load())

  /** Loads the parts that have failed, also hidden ones, because they decide what people can do. */
  retry() {
    return this.#ask((part) => part.retry())
  }

  async #ask(ask: (part: Loaded<unknown>) => Promise<boolean | undefined>): Promise<boolean> {
    const { isBefore } = this.text
    const hasCome = await Promise.all(this.#parts.map(ask))
    const isTheirTurnNow = isBefore && !this.text.isBefore
    // In these cases, the list from which people have opened the text is out of date.
    if (this.refusal || this.#isAnsweredElsewhere || isTheirTurnNow) signHome().outOfDate()
    // If it has become the person's turn meanwhile, the services return more about the text. So load again.
    return isTheirTurnNow ? this.loadRequested() : hasCome.every(Boolean)
  }

  /** Called before the menu opens. Loads the parts that have failed, because actions may be missing without them. */
  async missingRequested() {
    const isMissing = this.#parts.some(({ state }) => state.status === 'failed')
    if (isMissing) await whileBusy(() => this.retry())
  }

  get #parts() {
    const { detail, signInfo, files, requests, approvals } = this
    return [detail, signInfo, files, ...(this.isForActions ? [requests, approvals] : [])]
  }

  /** Called when the person is done with the text for now. A list beside it then opens the next text. */
  acted({ userProcessState, ...changes }: Acted = {}) {
    if (userProcessState !== undefined) {
      this.#beforeAct = this.detail.state.value
      this.emit({ place: { ...this.state.place, userProcessState } })
    }
    this.emit(changes)
    this.changed([this.opened.textId])
  }
  /** The text before the person's last action. Null once a loaded text contains that action. */
  #beforeAct: DetailSignModel | null = null

  /** Called after a change. Reloads the text and the lists, and drops the stored files, which may have changed, too. */
  changed(doneIds: readonly number[] = []) {
    this.#lastEvent = new SignListsChangedEvent(this.opened.textId, doneIds)
    eventBus.fire(this.#lastEvent)
    sessionFiles().clear()
    void this.loadRequested()
  }
  #lastEvent: SignListsChangedEvent | null = null
  /**
   * The title, description and files that the person has read: those that loaded first. The form for signing compares
   * them with the present text, because a colleague may have changed the text without the person noticing. Once the
   * form has told people about a change, the values that load next count as read.
   */
  #read: { title?: string; description?: string; files?: DetailFileAttach } = {}

  /**
   * Called when texts have changed elsewhere. A push message may have opened this text a second time. If people have
   * signed it there, they can't sign it here again.
   */
  #movedOn(event: SignListsChangedEvent) {
    const isNamed = event.textIds.includes(this.opened.textId)
    if (event === this.#lastEvent || (event.textIds.length > 0 && !isNamed)) return
    if (isNamed && !event.isUncertain) this.#forgetState()
    void this.loadRequested()
  }

  /** Forgets what the person has done, until the text has loaded again. */
  #forgetState() {
    this.#beforeAct = null
    this.emit({ place: { ...this.state.place, userProcessState: null } })
  }

  /** Opens the form for signing: a dialog on phones, a panel below the text on tablets. */
  signingRequested = this.single(async (signal, isReject: boolean) => {
    if (this.caTypes.state.status !== 'ready') await whileBusy(() => this.caTypes.show())
    const { text } = this.signing.state
    if (signal.aborted || !text) return
    const toSign = { ...text, isReject }
    if (isTabletLayout()) this.emit({ toSign })
    else this.signed(await navigation.showNamed('SignDialog', toSign))
  })

  /**
   * Called when the form has closed, here or in the file viewer. If people have closed it without signing or rejecting,
   * there is no `outcome`.
   */
  signed(outcome?: SignOutcome) {
    this.emit({ toSign: null })
    if (!outcome) return
    if (outcome !== 'changed') return this.acted({ userProcessState: outcome === 'signed' ? 4 : 2 })
    this.#read = {}
    this.#forgetState()
    this.changed()
  }

  /** Opens a file. On tablets people can sign the text below its own files, but not below those of a comment. */
  async openFile(file: FileModel, { isOfComment = false } = {}) {
    const result = await openAttachedFile(file, {
      ending: this.ending,
      attachments: this.files.state.value ?? new DetailFileAttach(),
      signInfo: this.signInfo.state.value,
      useLegacyDownload: this.text.isBefore,
      signing: isTabletLayout() && this.isForActions && !isOfComment ? this.signing : undefined,
    })
    if (result) this.signed(result)
    return result
  }

  /** Sets or removes the mark. The service can only invert it. */
  importanceToggled = this.single(async () => {
    const { value: shown } = this.detail.state
    if (!shown) return
    const wanted = shown.importantMark !== 1
    const isWanted = ({ importantMark }: DetailSignModel) => (importantMark === 1) === wanted
    const { isDone } = await send(
      [this.text.textId, wanted],
      () => this.sign.markImportant(this.text.textId),
      {
        success: '',
        ...foundInText(shown, async (text) => isWanted(await text.detail())),
      },
    )
    if (!isDone) return
    this.detail.change((detail) => detail.with({ importantMark: Number(wanted) }))
    signHome().importanceChanged(this.text.textId, wanted)
    // Somebody else may have inverted the mark at the same time.
    void this.detail.load()
  })

  /** Updates `place` from the loaded text, as soon as this text contains the person's last action. */
  #follow(detail: DetailSignModel) {
    if (this.#beforeAct && equal(detail, this.#beforeAct)) return
    this.#beforeAct = null
    const { place } = this.state
    const now = placeNow(place, detail, this.#userId)
    this.emit({ place: now })
    // The text was handled elsewhere, so the lists still show it in its old place.
    if (hasLeft(place, now.userProcessState)) signHome().outOfDate()
  }

  get #userId() {
    return SessionStore.current.user.employeeId
  }

  #signing() {
    const { value: situation } = this.situation.state
    if (!situation) return { canSign: false, canReject: false, text: null }
    const canSign = purposeOf(situation) === 'signature' && showsSignGroup(situation)
    const { detail, type, userProcessState } = situation
    const { status, value: requestCaTypes } = this.caTypes.state
    // If the call has failed, the form offers all ways, and the service decides.
    const isKnown = status === 'ready' || status === 'failed'
    const { files = this.files.state.value, ...words } = this.#read
    return {
      canSign,
      canReject: canSign && isRejectable(situation, 'tablet'),
      text: isKnown
        ? { detail: detail.with(words), files, type, userProcessState, requestCaTypes: requestCaTypes ?? [] }
        : null,
    }
  }

  /** The question that the person has to answer: the one for which they opened the text, or one that has come since. */
  #question(): Question | null {
    const { textSignNextId, askOpinion } = this.opened
    const steps = this.signInfo.state.value?.opinionSign ?? []
    const isOpen = (id: number) =>
      id !== this.state.answeredId &&
      !steps.some(({ textProcessId, state }) => textProcessId === id && state === opinionGiven)
    if (textSignNextId != null && isOpen(textSignNextId)) {
      return { textSignNextId, askOpinion: askOpinion ?? '' }
    }
    const next = steps.find(
      ({ textProcessId, empVhrId }) => empVhrId === this.#userId && isOpen(textProcessId),
    )
    return next ? { textSignNextId: next.textProcessId, askOpinion: next.assignerComment ?? '' } : null
  }

  /** Whether people have opened a question to them that they have already answered on another device. */
  get #isAnsweredElsewhere() {
    return (
      this.opened.subType === SignPart.opinionAsked &&
      this.state.answeredId === null &&
      this.#question() === null
    )
  }

  #situation(): Situation | null {
    const detail = this.detail.state.value
    const { place, autoReview } = this.state
    const { userProcessState } = place
    if (!detail || this.refusal || userProcessState === null) return null
    return {
      ...this.shownWith(detail),
      userProcessState,
      autoReview,
      question: this.#question(),
      isForOpinion: isOfOpinions(this.opened.subType),
      userId: this.#userId,
      approvals: this.approvals.state.value,
      requests: this.requests.state.value,
      backgroundSignStatus: backgroundSigning().state.status,
    }
  }
}

interface SignDetailState {
  /** The list in which the person has the text. Until the text has loaded, the list from which they opened it. */
  readonly place: TextPlace
  readonly autoReview: number | null
  /** The question that the person has just answered. */
  readonly answeredId: number | null
  /** The text in the panel for signing. Only tablets have this panel. */
  readonly toSign: TextToSign | null
}

type Acted = Partial<Pick<SignDetailState, 'autoReview' | 'answeredId'>> & {
  readonly userProcessState?: number
}
