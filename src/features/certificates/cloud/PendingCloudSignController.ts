import { SignErrorDataMessage } from '../../../network/envelopes'
import { Outcome } from '../../../network/Outcome'
import { refusalOf } from '../../../network/refusalOf'
import { RemoteCaChannel } from '../../../platform/RemoteCaChannel'
import { CloudCaRepository, type CloudCaSignRequest } from '../../../services/certificates/CloudCaRepository'
import { refusedWith } from '../../../services/sign/refusedWith'
import { deviceBiometrics } from '../../../signin/biometrics/deviceBiometrics'
import { StateController } from '../../../state/StateController'
import { translate } from '../../../ui_kit/texts/LanguageController'
import { askAgain } from './askAgain'
import { answerOf, hasAgreed, requestFor } from './component'

/**
 * Waits until Viettel Cloud CA has the request for a signature. Then Viettel's component on this device asks the person
 * to agree. The notice contains the outcome.
 */
export class PendingCloudSignController extends StateController<
  { readonly found: CloudCaSignRequest | null },
  Outcome<SignErrorDataMessage>
> {
  #token = ''

  constructor(
    private readonly awaited: AwaitedSignature,
    private readonly repository = new CloudCaRepository(),
  ) {
    super({ found: null })
  }

  started = this.single(async (signal) => {
    const { textId, transactionId, until } = this.awaited
    // One second is too short to agree.
    if (until - Date.now() <= 1000) return this.#refuse('9199', isOver)
    void deviceBiometrics.checkRequested()
    try {
      this.#token = await this.repository.getAccessToken(signal)
    } catch (error) {
      if (!refusalOf(error)) return this.#refuse('9195', translate('sign_verify_fail'))
      return this.notify(new Outcome<SignErrorDataMessage>('refused', null, error))
    }
    // There may be several requests to sign this text. The id of the transaction distinguishes them.
    const isMeant = (request: CloudCaSignRequest) =>
      request.textId === `${textId}` && (!transactionId || request.transactionId === transactionId)
    const answer = await askAgain(
      (asking) => this.repository.getPendingSign(textId, asking),
      (requests) => requests.some(isMeant),
      until,
      signal,
    )
    if (!answer || signal.aborted) return
    if (answer.refusal) return this.notify(new Outcome<SignErrorDataMessage>('refused', null, answer.error))
    const found = answer.value?.find(isMeant)
    if (!found) return this.#refuse('9197', isOver)
    this.emit({ found })
    await this.approveRequested()
  })

  /**
   * Asks the person to agree. If they have closed the question, a tap asks again. A refusal of the earlier question is
   * ignored from then on.
   */
  approveRequested = this.latest(async (signal) => {
    const { found } = this.state
    if (!found) return
    const { request, transactionId: transactionID, hashAlgorithm } = found
    const asked = { ...requestFor(this.#token), request, transactionID, hashAlgorithm }
    const entry = await answerOf(RemoteCaChannel.requestAuthen(asked)).catch(() => ({}))
    if (hasAgreed(entry)) this.notify(new Outcome<SignErrorDataMessage>('done'))
    else if (!signal.aborted) this.#refuse('9195', translate('sign_verify_fail'))
  })

  #refuse(errorCode: string, message: string) {
    this.notify(refusedWith(new SignErrorDataMessage({ errorCode, message })))
  }
}

export interface AwaitedSignature {
  /** The id of a text, or of several texts that are signed together. */
  readonly textId: number
  /** Missing if the person began to sign on another device. */
  readonly transactionId?: string | null
  /** When it is too late to agree, in milliseconds since 1970. */
  readonly until: number
}

const isOver = 'Văn bản hết thời gian chờ ký hoặc hết hiệu lực'
