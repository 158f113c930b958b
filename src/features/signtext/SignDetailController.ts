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
 * What the services know of one text, and what the person has done with it here. Another text gets another
 * controller, so that nothing can mix.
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

  readonly situation: Derived<{ readonly value: Situation | null }>
  /** What the file viewer of tablets has to know. */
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

  /** As the services know it. */
  get text(): OpenedText {
    return { textId: this.opened.textId, isBefore: this.state.place.subType === SignPart.comingSoon }
  }

  /** A text that comes from no list knows its own. */
  shownWith(detail: DetailSignModel): ShownText {
    const { type, subType } = this.state.place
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
  loadRequested = () => this.#ask((part) => part.load())

  /** For `useFailedLoad`: some parts show nowhere, but decide what can be done. */
  retry() {
    return this.#ask((part) => part.retry())
  }

  async #ask(ask: (part: Loaded<unknown>) => Promise<boolean | undefined>): Promise<boolean> {
    const { isBefore } = this.text
    const hasCome = await Promise.all(this.#parts.map(ask))
    // When the person's turn has come, other services know more of it.
    return isBefore && !this.text.isBefore ? this.loadRequested() : hasCome.every(Boolean)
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

  /** The person is done with it for now, and beside a list it gives way to the next one. */
  acted({ userProcessState, ...changes }: Acted = {}) {
    if (userProcessState !== undefined) {
      this.#beforeAct = this.detail.state.value
      this.emit({ place: { ...this.state.place, userProcessState } })
    }
    this.emit(changes)
    this.changed([this.opened.textId])
  }
  /** What the bank said until then. */
  #beforeAct: DetailSignModel | null = null

  /** Counts in all lists, and may have changed the files too. */
  changed(doneIds: readonly number[] = []) {
    this.#read = {}
    this.#lastEvent = new SignListsChangedEvent(this.opened.textId, doneIds)
    eventBus.fire(this.#lastEvent)
    sessionFiles().clear()
    void this.loadRequested()
  }
  #lastEvent: SignListsChangedEvent | null = null
  /** What came first since the person did something. What others change may come later, while nobody looks. */
  #read: { title?: string; description?: string; files?: DetailFileAttach } = {}

  /** A push message may have opened the text a second time: what was done there is not to be done here again. */
  #movedOn(event: SignListsChangedEvent) {
    const isNamed = event.textIds.includes(this.opened.textId)
    if (event === this.#lastEvent || (event.textIds.length > 0 && !isNamed)) return
    if (isNamed && !event.isUncertain) this.#forgetState()
    void this.loadRequested()
  }

  /** Only the text itself can tell what it has come to. */
  #forgetState() {
    this.#beforeAct = null
    this.emit({ place: { ...this.state.place, userProcessState: null } })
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
    if (!outcome) return
    if (outcome !== 'changed') return this.acted({ userProcessState: outcome === 'signed' ? 4 : 2 })
    this.#forgetState()
    this.changed()
  }

  /** On tablets the text can be signed below its own files, but not below those of a comment. */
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

  /** The service turns the mark with each call. */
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
    // Somebody else may have turned it, too.
    void this.detail.load()
  })

  /** An answer that doesn't know yet what the person has done here changes nothing. */
  #follow(detail: DetailSignModel) {
    if (this.#beforeAct && equal(detail, this.#beforeAct)) return
    this.#beforeAct = null
    this.emit({ place: placeNow(this.state.place, detail, this.#userId) })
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
    // Without an answer the form offers all ways, and the service decides.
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

  /** The one for which the text was opened, or one that has come since. */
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
  /** As it was opened, until the text itself has told. */
  readonly place: TextPlace
  readonly autoReview: number | null
  /** The question to which the person has just said something. */
  readonly answeredId: number | null
  /** What the tablet's panel is filling in. */
  readonly toSign: TextToSign | null
}

type Acted = Partial<Pick<SignDetailState, 'autoReview' | 'answeredId'>> & {
  readonly userProcessState?: number
}
