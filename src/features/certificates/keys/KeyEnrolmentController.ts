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

/**
 * Makes a key on this device. People confirm it with a one-time password, and the key answers a challenge of the bank.
 */
export class KeyEnrolmentController extends StateController<{ readonly code: string }, EnrolmentEnd> {
  /** How long the password is valid. */
  readonly countdown = this.own(new Countdown())
  #triesLeft = 5
  /** The new key's answer to the challenge, while it is unclear whether the bank has received it. Otherwise null. */
  #response: string | null = null
  /** The name of the new key after the bank has accepted it. Until then "". */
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
    // The bank may already have the key of the last try. Then send the same response, because a new key would overwrite
    // that key on this device.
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

  /**
   * Stores the alias of the key, because this device couldn't sign without it. If the storage is full, the next try
   * repeats only this step.
   */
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

  /** Makes the key, and returns its answer to the challenge. If a step fails, it tells the person and returns null. */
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

/** "givenUp" means that five tries have failed. */
export type EnrolmentEnd = 'done' | 'givenUp'

const secondsToType = 180
