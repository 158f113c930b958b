import { DeviceKeyStore } from '../../../platform/DeviceKeyStore'
import { Logger } from '../../../platform/Logger'
import { DeviceKeyRepository } from '../../../services/certificates/DeviceKeyRepository'
import { BiometricLogin } from '../../../signin/biometrics/BiometricLogin'
import { SessionStore } from '../../../state/Session'
import { StateController } from '../../../state/StateController'
import { send } from '../../../ui_kit/busy/send'
import { whileBusy } from '../../../ui_kit/busy/whileBusy'
import { Countdown } from '../../../ui_kit/codes/Countdown'
import { translate } from '../../../ui_kit/texts/LanguageController'
import { showStatusToast } from '../../../ui_kit/toasts/toasts'
import { reasonOrUsual, sendStep } from '../sendStep'
import type { Enrolment } from './enrolments'
import { keyAliases } from './keyAliases'
import { keyOrToast } from './keyOrToast'

/** Gives this device a key: a one-time password proves who asks, and the key answers a challenge. */
export class KeyEnrolmentController extends StateController<{ readonly code: string }, EnrolmentEnd> {
  /** How long the password holds. */
  readonly countdown = this.own(new Countdown())
  #triesLeft = 5
  /** What the new key has answered to the challenge, while nobody knows whether the bank has it. */
  #response: string | null = null
  /** The name of the new key, once the bank has bound it. */
  #boundAs = ''

  constructor(
    readonly enrolment: Enrolment,
    private readonly repository = new DeviceKeyRepository(),
  ) {
    super({ code: '' })
  }

  started() {
    this.countdown.start(secondsToType)
  }

  codeChanged = (code: string) => this.emit({ code })

  confirmRequested = this.single(async (signal) => {
    const { code } = this.state
    if (code.length < 6 || this.countdown.state.secondsLeft === 0) return
    const { ending } = SessionStore.current
    if (this.enrolment.countsEveryTry) this.#triesLeft -= 1
    const isOwner = await this.#isOwner()
    if (signal.aborted) return
    const isDone = isOwner && (await whileBusy(() => this.#enrol(code)))
    if (ending.aborted) return
    if (isDone) return this.notify('done')
    if (this.#triesLeft > 0) return
    showStatusToast('error', translate('fail_otp_five_time'))
    this.notify('givenUp')
  })

  resendRequested = this.single(async () => {
    const { isDone } = await sendStep(() => this.repository.resendPassword())
    if (!isDone) return
    this.#response = null
    this.emit({ code: '' })
    this.countdown.start(secondsToType)
  })

  async #isOwner() {
    const isOwner = await BiometricLogin.authenticate()
    if (!isOwner) showStatusToast('error', translate('check_owner_failed'))
    return isOwner
  }

  async #enrol(otp: string) {
    if (this.#boundAs) return this.#keepAlias(this.#boundAs)
    // The bank may know the key of the last try: a new one would take its place here.
    const response = this.#response ?? (await this.#answerChallenge(otp))
    if (!response) return false
    const { confirmPath, about, nameOf, find } = this.enrolment
    let found = ''
    const confirmed = await send(response, () => this.repository.confirmKey(confirmPath, response), {
      success: '',
      failure: reasonOrUsual,
      async isDone(signal) {
        found = await find(signal)
        return found !== ''
      },
      about,
    })
    this.#response = confirmed.kind === 'unclear' ? response : null
    if (!confirmed.isDone && !this.#response) return false
    const name = found || nameOf(confirmed.value)
    if (confirmed.isDone) this.#boundAs = name
    if (confirmed.isDone && !name) showStatusToast('error', translate('certificate_without_serial'))
    return name !== '' && (await this.#keepAlias(name)) && confirmed.isDone
  }

  /** Without it this device could not sign, though the bank may have bound it. So whoever makes room tries only this again. */
  async #keepAlias(name: string) {
    try {
      await keyAliases.keep(name, this.enrolment.alias)
      return true
    } catch (error) {
      Logger.error('KeyEnrolmentController', error)
      showStatusToast('error', translate('key_not_kept'))
      return false
    }
  }

  /** Null when a step of it has failed, which the person is told. */
  async #answerChallenge(otp: string) {
    const { alias, passwordPath } = this.enrolment
    const publicKey = await keyOrToast(() => DeviceKeyStore.generateKeyPair(alias))
    if (!publicKey) return null
    const checked = await sendStep(() => this.repository.checkPassword(passwordPath, { otp, publicKey }))
    if (checked.refusal) {
      this.emit({ code: '' })
      if (!this.enrolment.countsEveryTry) this.#triesLeft -= 1
    }
    const challenge = checked.value
    return challenge ? keyOrToast(() => DeviceKeyStore.verifyChallenge(alias, challenge)) : null
  }
}

/** Done, or given up after five tries. Who closes it may try again. */
export type EnrolmentEnd = 'done' | 'givenUp'

const secondsToType = 180
