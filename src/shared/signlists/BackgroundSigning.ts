import { equal } from '../../models/equality'
import type { ApprovalWaitingStatus } from '../../services/sign/ApprovalWaitingStatus'
import { SignRepository } from '../../services/sign/SignRepository'
import { eventBus } from '../../state/EventBus'
import { Loaded } from '../../state/Loaded'
import { perSession } from '../../state/Session'
import { StateController } from '../../state/StateController'
import { translate } from '../../ui_kit/texts/LanguageController'
import { showStatusToast, toasts } from '../../ui_kit/toasts/toasts'
import { SignListsChangedEvent } from './SignListsChangedEvent'

export const backgroundSigning = perSession(() => new BackgroundSigning())

/**
 * Follows signatures that the bank makes while the person does something else. A message shows the outcome, whatever
 * screen is open then.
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

  /** Whether the bank may have begun to sign without confirming it, because its answer was lost. */
  #mayHaveBegun = false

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
   * `tellsLast` also shows the outcome of earlier signatures. People may have seen it before, so use this only when
   * they open the list of these texts. `untilKnown` repeats the check until the bank answers. Use it if a request to
   * sign got no answer.
   */
  async checked({ tellsLast = false, untilKnown = false } = {}) {
    if (this.state.status === 0) return
    this.#mayHaveBegun ||= untilKnown
    const former = this.#progress.state.value
    let hasAnswered = await this.#progress.load()
    if (!hasAnswered && untilKnown) hasAnswered = await this.#progress.watch(interval, () => true)
    if (!hasAnswered) return
    const { value } = this.#progress.state
    const isRunning = value?.status === 0
    const isNewOutcome = former !== null && !equal(value, former)
    // If a request to sign got no answer, its signatures may already have ended. Then the outcome is about these
    // signatures only if it differs from the former one.
    const tellsOutcome = this.#mayHaveBegun ? isNewOutcome : tellsLast
    if (isRunning || tellsOutcome) this.#report()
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
    if (this.#mayHaveBegun) closeUnclearToast()
    this.#mayHaveBegun = false
    if (status === 1 && countSuccess > 0) {
      const count = `${countSuccess}/${countTotal}`
      showStatusToast('success', `${translate('sign_success')} ${count} ${translate('document')}`)
    } else showStatusToast('error', translate('error_unknown'))
    eventBus.fire(new SignListsChangedEvent())
  }
}

/** Closes the message that the outcome is unclear. */
function closeUnclearToast() {
  const message = translate('sign_error_unknown_exception')
  const unclear = toasts.state.toasts.find((toast) => toast.message === message)
  if (unclear) toasts.close(unclear.id)
}

/** In milliseconds. */
const interval = 5000
