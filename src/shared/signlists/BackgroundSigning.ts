import { equal } from '../../models/equality'
import type { ApprovalWaitingStatus } from '../../services/sign/ApprovalWaitingStatus'
import { SignRepository } from '../../services/sign/SignRepository'
import { eventBus } from '../../state/EventBus'
import { Loaded } from '../../state/Loaded'
import { perSession } from '../../state/Session'
import { StateController } from '../../state/StateController'
import { translate } from '../../ui_kit/texts/LanguageController'
import { showStatusToast, type Toast, toasts } from '../../ui_kit/toasts/toasts'
import { SignListsChangedEvent } from './SignListsChangedEvent'

export const backgroundSigning = perSession(() => new BackgroundSigning())

/**
 * Follows signatures that the bank makes while the person does something else. The outcome is shown wherever the person
 * is then.
 *
 *   backgroundSigning().started()
 *   const { status } = useControllerState(backgroundSigning())
 */
export class BackgroundSigning extends StateController<{
  /** 0 while signatures are running, otherwise null. */
  readonly status: 0 | null
}> {
  readonly #progress = this.own(
    new Loaded<ApprovalWaitingStatus>((signal) => this.repository.getApprovalWaiting(signal)),
  )

  /** The bank may have begun to sign, but hasn't confirmed it yet. */
  #isUnclear = false

  constructor(private readonly repository = new SignRepository()) {
    super({ status: null })
  }

  /** Called when the bank has begun to sign. */
  started() {
    this.emit({ status: 0 })
    // Starts a new call, because a running one may be about earlier signatures.
    void this.#progress.load()
    void this.#follow()
  }

  /**
   * Checks whether signatures are running. They may have been started elsewhere.
   *
   * `tellsLast` also shows how the last ones ended. People may have seen that before, so it is only for those who look
   * for it. `untilKnown` repeats the call until the bank answers, for signatures that may have been started without an
   * answer.
   */
  async checked({ tellsLast = false, untilKnown = false } = {}) {
    if (this.state.status === 0) return
    this.#isUnclear ||= untilKnown
    const former = this.#progress.state.value
    const isKnown =
      (await this.#progress.load()) || (untilKnown && (await this.#progress.watch(interval, () => true)))
    if (!isKnown) return
    const { value } = this.#progress.state
    // The signatures may have ended already. That is only certain if the bank's answer differs from the former one.
    const isTold = this.#isUnclear ? former !== null && !equal(value, former) : tellsLast
    if (isTold || value?.status === 0) this.#report()
    else if (untilKnown) eventBus.fire(new SignListsChangedEvent())
  }

  async #follow() {
    if (await this.#progress.watch(interval, ({ status }) => status !== 0)) this.#report()
  }

  #report() {
    const { status, countSuccess, countTotal } = this.#progress.state.value as ApprovalWaitingStatus
    this.emit({ status: status === 0 ? 0 : null })
    if (status === 0) this.after(interval, () => void this.#follow())
    if (status !== 1 && status !== 2) return
    const isQuestion = ({ message }: Toast) => message === translate('sign_error_unknown_exception')
    const question = this.#isUnclear && toasts.state.toasts.find(isQuestion)
    if (question) toasts.close(question.id)
    this.#isUnclear = false
    if (status === 1 && countSuccess > 0) {
      const count = `${countSuccess}/${countTotal}`
      showStatusToast('success', `${translate('sign_success')} ${count} ${translate('document')}`)
    } else showStatusToast('error', translate('error_unknown'))
    eventBus.fire(new SignListsChangedEvent())
  }
}

/** In milliseconds. */
const interval = 5000
