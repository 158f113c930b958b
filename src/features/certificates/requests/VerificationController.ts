import { PageRequest } from '../../../models/paging'
import { DeviceKeyStore } from '../../../platform/DeviceKeyStore'
import { PushService } from '../../../platform/PushService'
import { DeviceKeyRepository } from '../../../services/certificates/DeviceKeyRepository'
import { DeviceInfo } from '../../../services/device/DeviceInfo'
import type {
  VerificationOutcome,
  VerificationRequest,
  VerificationRequestStatus,
} from '../../../shared/certificates/VerificationRequest'
import { SignListsChangedEvent } from '../../../shared/signlists/SignListsChangedEvent'
import { BiometricLogin } from '../../../signin/biometrics/BiometricLogin'
import { deviceBiometrics } from '../../../signin/biometrics/deviceBiometrics'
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

/** Answers a request to sign or to seal. The notice tells that nothing is left to do on its page. */
export class VerificationController extends StateController<
  { readonly status: VerificationRequestStatus },
  VerificationOutcome
> {
  readonly countdown = this.own(new Countdown())
  readonly kind
  readonly request
  readonly #isOwn
  /** Asked for before anybody taps: browsers want to check finger or face right after the tap. */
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

  confirmRequested = this.single(async () => {
    const { request, kind } = this
    if (!canCheckOwner()) {
      return void showSecurityNotice(
        request.isSeal ? 'set_up_check_for_device' : 'set_up_check_for_certificate',
      )
    }
    const alias = await this.#alias
    if (!alias) return showStatusToast('error', translate(kind.toasts.hasNoKey))
    if (!(await BiometricLogin.authenticate())) {
      return showStatusToast('error', `[RSA-300] ${translate('check_owner_failed')}`)
    }
    const response = await whileBusy(() =>
      keyOrToast(() => DeviceKeyStore.verifyChallenge(alias, request.challenge)),
    )
    if (!response) return
    const { kind: outcome } = await send(() => this.#answer(1, response), {
      // Whoever has begun it says the same, and more.
      success: this.#isOwn ? '' : translate(kind.toasts.accepted),
      failure: reasonOrUsual,
      isDone: (signal) => this.#isAccepted(signal),
      about: request.content,
    })
    if (outcome === 'done') {
      this.#end('accepted')
      // Its text counts as signed.
      if (!this.#isOwn) eventBus.fire(new SignListsChangedEvent())
    }
    if (outcome === 'refused') this.#end('error')
    if (outcome === 'unclear') {
      verificationRequests().outOfDate()
      this.notify('unclear')
    }
  })

  rejectRequested = this.single(async () => {
    const success = translate(this.kind.toasts.reject)
    // The application has begun it itself: nobody else waits for an answer.
    if (this.#isOwn) {
      showStatusToast('success', success)
      return this.#end('reject')
    }
    const { isDone } = await send(() => this.#answer(0, this.request.challenge), {
      success,
      failure: reasonOrUsual,
      about: this.request.content,
    })
    if (isDone) this.#end('reject')
  })

  #end(status: VerificationRequestStatus) {
    this.countdown.stop()
    this.emit({ status })
    verificationRequests().outOfDate()
    if (this.#isOwn) this.notify(status)
  }

  async #answer(status: 0 | 1, challengeResponse: string) {
    const { request, kind } = this
    const answer = { traceId: request.traceId, challengeResponse, status }
    const { deviceId } = await DeviceInfo.collect()
    const path = kind.pathFor(request, this.#isOwn)
    await this.repository.answerRequest(path, request.isSeal ? answer : { ...answer, deviceId })
  }

  async #isAccepted(signal: AbortSignal) {
    const { rows } = await this.repository.getRequests(new PageRequest(), statusCodes.accepted, signal)
    return rows.some(({ traceId }) => traceId === this.request.traceId)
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
