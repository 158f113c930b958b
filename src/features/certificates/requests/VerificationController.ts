import { PageRequest } from '../../../models/paging'
import { refusalOf } from '../../../network/refusalOf'
import { DeviceKeyStore } from '../../../platform/DeviceKeyStore'
import { PushService } from '../../../platform/PushService'
import { DeviceKeyRepository } from '../../../services/certificates/DeviceKeyRepository'
import { DeviceInfo } from '../../../services/device/DeviceInfo'
import type {
  VerificationOutcome,
  VerificationRequest,
  VerificationRequestStatus,
} from '../../../shared/certificates/VerificationRequest'
import { backgroundSigning } from '../../../shared/signlists/BackgroundSigning'
import { SignListsChangedEvent } from '../../../shared/signlists/SignListsChangedEvent'
import { BiometricLogin } from '../../../signin/biometrics/BiometricLogin'
import { deviceBiometrics } from '../../../signin/biometrics/deviceBiometrics'
import { requestAnswered } from '../../../signin/push/handleRemoteMessage'
import { eventBus } from '../../../state/EventBus'
import { registry } from '../../../state/ServiceRegistry'
import { StateController } from '../../../state/StateController'
import { send } from '../../../ui_kit/busy/send'
import { whileBusy } from '../../../ui_kit/busy/whileBusy'
import { Countdown } from '../../../ui_kit/codes/Countdown'
import { translate } from '../../../ui_kit/texts/LanguageController'
import { showStatusToast } from '../../../ui_kit/toasts/toasts'
import { keyAliases } from '../keys/keyAliases'
import { keyOrToast } from '../keys/keyOrToast'
import { reasonOrUsual } from '../sendStep'
import { canCheckOwner, showSecurityNotice } from '../thisDevice'
import { kindOf } from './requestKinds'
import { verificationSecondsLeft } from './secondsLeft'
import { statusCodes, verificationRequests } from './verificationRequests'

/** Answers a request to sign or seal. The notice closes the page of the request. */
export class VerificationController extends StateController<
  { readonly status: VerificationRequestStatus },
  VerificationOutcome
> {
  readonly countdown = this.own(new Countdown())
  readonly kind
  readonly request
  readonly #isOwn
  /** The key's alias. Loaded before the tap, because browsers check finger or face only right after a tap. */
  #alias: Promise<string> = Promise.resolve('')

  constructor(
    { request, status = 'wait', isOwn = false }: VerificationRequest,
    private readonly repository = new DeviceKeyRepository(),
  ) {
    super({ status })
    this.request = request
    this.kind = kindOf(request)
    this.#isOwn = isOwn
  }

  started() {
    if (this.state.status !== 'wait') return
    void deviceBiometrics.checkRequested()
    this.#alias = this.#findAlias()
    this.countdown.onNotice(() => this.state.status === 'wait' && this.#end('overdue'))
    this.countdown.start(verificationSecondsLeft(this.request.createDate))
  }

  answerRequested = this.single(async (signal, answer: Answer) => {
    if (answer === 'accepted') return this.#confirm(signal)
    const success = translate(this.kind.toasts.reject)
    if (!this.#isOwn) return this.#answer('reject', this.request.challenge, success)
    // This application has started the request itself, so nobody else waits for an answer.
    showStatusToast('success', success)
    this.#end('reject')
  })

  async #confirm(signal: AbortSignal) {
    const { request, kind } = this
    if (!canCheckOwner()) {
      return void showSecurityNotice(
        request.isSeal ? 'set_up_check_for_device' : 'set_up_check_for_certificate',
      )
    }
    const alias = await this.#alias
    if (!alias) return showStatusToast('error', translate(kind.toasts.hasNoKey))
    const isOwner = await BiometricLogin.authenticate()
    // Stop if the request has expired during this check, or if the person has left the page.
    if (signal.aborted || this.state.status !== 'wait') return
    if (!isOwner) return showStatusToast('error', `[RSA-300] ${translate('check_signer_failed')}`)
    const response = await whileBusy(() =>
      keyOrToast(() => DeviceKeyStore.verifyChallenge(alias, request.challenge)),
    )
    // For a request from this application, the caller shows the message.
    if (response) await this.#answer('accepted', response, this.#isOwn ? '' : translate(kind.toasts.accepted))
  }

  async #answer(status: Answer, response: string, success: string) {
    // From now on the bank decides whether the answer came in time.
    this.countdown.stop()
    let former: Answer | null = null
    const answer = async () => {
      try {
        await this.#post(Number(status === 'accepted'), response)
      } catch (error) {
        // The request may have been answered before, here or on another device.
        if (refusalOf(error)) former = await this.#findAnswer().catch(() => null)
        if (former !== status) throw error
      }
    }
    const { kind } = await send([this.request.traceId, status], answer, {
      success,
      failure: reasonOrUsual,
      isDone: async (signal) => (await this.#findAnswer(signal)) === status,
      about: this.request.content,
    })
    if (kind === 'done' || former) {
      this.#end(former ?? status)
      requestAnswered(this.request.traceId)
    } else if (kind === 'unclear') {
      verificationRequests().outOfDate()
      this.notify('unclear')
    } else if (kind === 'refused' && status === 'accepted') this.#end('error')
    else this.countdown.start(verificationSecondsLeft(this.request.createDate))

    const isUnclear = kind === 'unclear' && status === 'accepted'
    if (!this.#isOwn && (isUnclear || this.state.status === 'accepted')) {
      // The text may be signed now. If the request is for a whole list, the bank begins to sign it.
      eventBus.fire(new SignListsChangedEvent())
      void backgroundSigning().checked({ untilKnown: isUnclear })
    }
  }

  #end(status: VerificationRequestStatus) {
    this.countdown.stop()
    this.emit({ status })
    verificationRequests().outOfDate()
    if (this.#isOwn) this.notify(status)
  }

  async #post(status: number, challengeResponse: string) {
    const { request, kind } = this
    const answer = { traceId: request.traceId, challengeResponse, status }
    const { deviceId } = await DeviceInfo.collect()
    const path = kind.pathFor(request, this.#isOwn)
    await this.repository.answerRequest(path, request.isSeal ? answer : { ...answer, deviceId })
  }

  /** Returns null if the bank has no answer yet. */
  async #findAnswer(signal = AbortSignal.timeout(10_000)): Promise<Answer | null> {
    const lists = await Promise.all(
      answers.map((answer) => this.repository.getRequests(new PageRequest(), statusCodes[answer], signal)),
    )
    const isThere = ({ rows }: (typeof lists)[number]) =>
      rows.some(({ traceId }) => traceId === this.request.traceId)
    return answers[lists.findIndex(isThere)] ?? null
  }

  async #findAlias() {
    const certSerial = this.request.certNumber ?? ''
    if (!this.request.isSeal) return keyAliases.ofCertificate(certSerial)
    const [fcmToken, { deviceId }] = await Promise.all([
      registry.get(PushService).fetchToken(),
      DeviceInfo.collect(),
    ])
    return keyAliases.ofSeal({ fcmToken: fcmToken ?? '', deviceId, certSerial })
  }
}

const answers = ['accepted', 'reject'] as const
type Answer = (typeof answers)[number]
