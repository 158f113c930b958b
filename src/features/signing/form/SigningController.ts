import type { SignErrorDataMessage } from '../../../network/envelopes'
import type { Refusal } from '../../../network/refusalOf'
import { closeKeyboard } from '../../../platform/closeKeyboard'
import { Prefs } from '../../../platform/Prefs'
import { sessionFiles } from '../../../services/files/sessionFiles'
import { explanationOf } from '../../../services/sign/explanationOf'
import type { SignOptionChoice } from '../../../services/sign/SignConfiguration'
import { SigningRepository } from '../../../services/sign/SigningRepository'
import { SignList } from '../../../services/sign/SignList'
import { CommentAttachmentController } from '../../../shared/attachments/CommentAttachmentController'
import { cloudDevice } from '../../../shared/certificates/cloudDevice'
import { backgroundSigning } from '../../../shared/signlists/BackgroundSigning'
import { SignListsChangedEvent } from '../../../shared/signlists/SignListsChangedEvent'
import { signOptions } from '../../../shared/signlists/signOptions'
import type { ListToSign } from '../../../shared/signlists/TextsToSign'
import type { SignOutcome } from '../../../shared/signtext/TextToOpen'
import { saveTemplate } from '../../../shared/templates/saveTemplate'
import { eventBus } from '../../../state/EventBus'
import { Loaded } from '../../../state/Loaded'
import { SessionStore } from '../../../state/Session'
import { StateController } from '../../../state/StateController'
import { lookUp } from '../../../ui_kit/busy/lookUp'
import { send } from '../../../ui_kit/busy/send'
import { whileBusy } from '../../../ui_kit/busy/whileBusy'
import { commentLimit } from '../../../ui_kit/fields/CharLimitedField'
import { isTabletLayout } from '../../../ui_kit/look/layout'
import { translate } from '../../../ui_kit/texts/LanguageController'
import { showErrorToast, showStatusToast } from '../../../ui_kit/toasts/toasts'
import { askForSignatureImage } from '../image/askForSignatureImage'
import { deviceWays, type SignWithDevice } from './deviceWays'
import { missingAnswer, missingComment } from './missing'
import { rejectionOf, type Sending, signatureOf } from './sendings'
import { signingDrafts } from './signingDrafts'
import {
  answersFor,
  canRejectHere,
  chosenAmong,
  firstWay,
  isRejection,
  type ToSign,
  textIdsOf,
  wayFor,
} from './ToSign'

/** The form for signing or rejecting. The input is kept until the bank has received it. */
export class SigningController extends StateController<SigningState, Ended> {
  readonly files
  /** The ways to sign that the service accepts for this text. */
  readonly ways = this.own(
    new Loaded<readonly number[]>(async (signal) =>
      this.detail?.tabId === SignList.signature
        ? this.repository.findSignType(this.detail.textId, signal)
        : [],
    ),
  )
  /** The text to sign. Null if there are several. */
  readonly detail
  /** Whether people choose an answer when they sign this text. */
  readonly #hasAnswers

  constructor(
    readonly toSign: ToSign,
    private readonly repository = new SigningRepository(),
  ) {
    const detail = 'detail' in toSign ? toSign.detail : null
    const { files, ...draft } = signingDrafts.read(toSign)
    super({
      ...draft,
      signType: firstWay(toSign, Prefs.getSignType(SessionStore.current.userName)),
      error: null,
      isCommentMissing: false,
    })
    this.detail = detail
    this.#hasAnswers = detail !== null && !isRejection(toSign)
    this.files = this.own(new CommentAttachmentController(files))
    this.own(this.files.subscribe(() => this.#keepDraft()))
    // A push message may have opened the same text over this form. Close the form if the text was handled there.
    this.own(
      eventBus.on(SignListsChangedEvent, ({ doneIds }) => {
        if (detail && doneIds.includes(detail.textId)) this.notify({})
      }),
    )
  }

  started() {
    if (isRejection(this.toSign)) return
    void this.ways.show()
    void cloudDevice().load()
    if (this.#hasAnswers) void signOptions().show()
  }

  commentChanged(comment: string) {
    this.emit({ comment, isCommentMissing: false })
    this.#keepDraft()
  }

  answerChosen(answer: SignOptionChoice) {
    this.emit({ answer })
    this.#keepDraft()
  }

  #keepDraft() {
    const { comment, answer } = this.state
    const { files } = this.files.state
    signingDrafts.keep(this.toSign, { comment, answer, files })
  }

  wayChosen(signType: number) {
    Prefs.saveSignType(SessionStore.current.userName, signType)
    this.emit({ signType, error: null })
  }

  templateSaved() {
    return saveTemplate(this.state.comment, 0)
  }

  /** Signs texts, or rejects a whole list. `rejectRequested` rejects single texts, because that needs a comment. */
  signRequested = this.single(async () => {
    closeKeyboard()
    this.emit({ error: null, isCommentMissing: false })
    const shownWay = this.#way()
    if (!(await this.#isOffered())) return showErrorToast(translate('error_data'))
    const answers = this.detail ? answersFor(signOptions().state.value ?? [], this.detail) : []
    const answer = this.canRejectHere ? answers[0] : chosenAmong(answers, this.state.answer)
    const comment = this.state.comment.trim()
    if (this.#hasAnswers && answers.length > 0) {
      if (!answer) return this.emit({ error: missingAnswer() })
      if (answer.required && !comment) return this.emit({ error: missingComment(answer) })
    }
    const signType = this.#way()
    if (signType === null || !this.#isShortEnough()) return
    // The possible ways have only loaded now, and the shown way isn't among them. People must see the new way first.
    if (signType !== shownWay) return showErrorToast(translate('sign_way_changed'))
    if ('search' in this.toSign && !(await this.#isAsShown(this.toSign))) return
    await this.#send(
      signatureOf(this.toSign, this.repository, {
        signType,
        comment,
        voteResult: answer?.key ?? 0,
        files: this.files.state.files,
      }),
      'search' in this.toSign ? undefined : deviceWays[signType],
    )
  })

  rejectRequested = this.single(async () => {
    closeKeyboard()
    const { comment } = this.state
    const isCommentMissing = comment.trim() === ''
    this.emit({ error: null, isCommentMissing })
    if (isCommentMissing || !this.#isShortEnough() || !('detail' in this.toSign)) return
    const { files } = this.files.state
    await this.#send(rejectionOf(this.toSign, this.repository, { comment, files }))
  })

  get canRejectHere() {
    const layout = isTabletLayout() ? 'tablet' : 'phone'
    return canRejectHere(this.toSign, layout, SessionStore.current.user.employeeId)
  }

  #way() {
    return wayFor(this.toSign, this.state.signType, this.ways.state.value ?? [])
  }

  /**
   * Loads the ways and the answers if needed. Returns false if the answers can't be loaded, because the person may have
   * to choose one.
   */
  async #isOffered() {
    const parts = [this.ways, ...(this.#hasAnswers ? [signOptions()] : [])]
    if (parts.every(({ state }) => state.status === 'ready')) return true
    const [, hasAnswers = true] = await whileBusy(() => Promise.all(parts.map((part) => part.show())))
    return hasAnswers
  }

  #isShortEnough() {
    if (this.state.comment.length <= commentLimit) return true
    const name = translate(this.detail?.briefId ? 'leading_ideas' : 'comment_sign')
    showErrorToast(`${name} ${translate('not_over')} ${commentLimit} ${translate('char_str')}`)
    return false
  }

  /**
   * Returns false if texts have been added to the list since it was loaded. The bank receives only the search, so it
   * would sign these texts, too.
   */
  async #isAsShown({ hasGrown }: ListToSign) {
    const isOther = await lookUp(hasGrown, translate('error_data'))
    if (isOther) {
      showErrorToast(translate('list_has_grown'))
      this.#end('changed')
    }
    return isOther === false
  }

  async #send({ request, call, outcome, goesOn, told }: Sending, withDevice?: SignWithDevice) {
    const { ending } = SessionStore.current
    // The form itself shows why the bank has refused.
    const failure = (refusal: Refusal | null) => (refusal ? '' : translate('check_internet'))
    const signed = (said: SignErrorDataMessage | null) => {
      signingDrafts.forget(this.toSign)
      const { success } = told
      if (withDevice) showStatusToast('success', typeof success === 'string' ? success : success(said))
      this.#end(outcome)
    }
    const sent = withDevice
      ? await withDevice(call, this.toSign, signed)
      : await send(request, call, {
          ...told,
          changed: (kind) => kind === 'refused' || told.changed?.(kind),
          failure,
        })
    if (!sent || ending.aborted || sent.kind === 'notSent') return
    const { kind, refusal, value } = sent
    if ('search' in this.toSign) {
      if (kind === 'done' && goesOn) backgroundSigning().started()
      // The bank may be signing in the background although its answer was lost. Or it has refused because an earlier
      // job is still running.
      else void backgroundSigning().checked({ untilKnown: kind === 'unclear' })
    }
    if (refusal) return this.#refused(refusal)
    if (kind === 'done') signed(value)
    else if (this.detail && !withDevice) this.notify({})
    else this.#end('changed')
  }

  async #refused({ code, reply }: Refusal) {
    const error = explanationOf(reply)
    if (overCodes.includes(Number(code))) {
      showStatusToast('error', error.message || translate('unknown'))
      return this.#end('changed')
    }
    this.emit({ error })
    if (error.errorCode === noSignatureImage && (await askForSignatureImage())) this.emit({ error: null })
  }

  #end(outcome: SignOutcome) {
    if (!this.ending.aborted) return this.notify({ outcome })
    // The form has closed, because another text was opened beside the list, or the signature came late. So tell the
    // lists directly.
    sessionFiles().clear()
    eventBus.fire(new SignListsChangedEvent(null, outcome === 'changed' ? [] : textIdsOf(this.toSign)))
  }
}

/** Codes after which there is nothing left to sign here: somebody else was faster, or the text has changed. */
const overCodes = [400, 4001, 4002]

const noSignatureImage = '80'

interface SigningState {
  readonly comment: string
  readonly answer: SignOptionChoice | null
  /** The way that the person chose last, here or for another text. */
  readonly signType: number
  readonly error: SignErrorDataMessage | null
  readonly isCommentMissing: boolean
}

/**
 * The notice that closes the form. The screen below uses `outcome` to update itself. If an event has already told that
 * screen about the change, there is no `outcome`.
 */
interface Ended {
  readonly outcome?: SignOutcome
}
