import { SignErrorDataMessage } from '../../../network/envelopes'
import { Outcome } from '../../../network/Outcome'
import { CloudCaRepository, DeviceRegisterRequest } from '../../../services/certificates/CloudCaRepository'
import { userCertificates } from '../../../services/certificates/RemoteCaRepository'
import type { CloudCaDevice, UserCertModel } from '../../../services/certificates/UserCaCertificates'
import { refusedWith } from '../../../services/sign/refusedWith'
import type { CloudSignature } from '../../../shared/certificates/CloudSignature'
import { type CloudDeviceState, cloudDevice } from '../../../shared/certificates/cloudDevice'
import { SignListsChangedEvent } from '../../../shared/signlists/SignListsChangedEvent'
import { eventBus } from '../../../state/EventBus'
import { StateController } from '../../../state/StateController'
import { lookUp } from '../../../ui_kit/busy/lookUp'
import { send } from '../../../ui_kit/busy/send'
import { Countdown } from '../../../ui_kit/codes/Countdown'
import { translate } from '../../../ui_kit/texts/LanguageController'
import { showStatusToast } from '../../../ui_kit/toasts/toasts'
import { makeDefault } from '../makeDefault'
import { askAgain } from './askAgain'
import { hasBiometricSignIn } from './biometricSignIn'
import type { AwaitedSignature } from './PendingCloudSignController'

/** Signs with a certificate of Viettel Cloud CA. One of the person's devices has to agree. */
export class CloudCaSignController extends StateController<CloudCaSignState, CloudCaSignEnd> {
  /** The time that is left to agree on a device. */
  readonly countdown = this.own(new Countdown())
  /** The refusal on this device. Null if there was none. */
  #declined: Outcome<SignErrorDataMessage> | null = null

  constructor(
    private readonly signature: CloudSignature,
    private readonly repository = new CloudCaRepository(),
  ) {
    super({ step: 'begins' })
  }

  /** Signs with the default certificate. If there is none, the person chooses one. */
  started = this.single(async () => {
    const all = await lookUp(() => userCertificates().get(), translate('error_data'))
    if (!all) return this.notify({})
    const { certificates } = all.cloudCaSummary
    const usual = certificates.find(({ isDefault }) => isDefault)
    if (usual) await this.#sign(usual)
    else this.emit({ step: 'choice', certificates })
  })

  /** Makes the chosen certificate the default one, and signs with it. */
  certificateChosen = this.single(async (_, certificate: UserCertModel) => {
    if (await makeDefault(certificate.certificateNumber)) await this.#sign(certificate)
  })

  /** Called after the person has agreed or refused on this device. `#follow` waits for the result. */
  deviceAnswered = (outcome: Outcome<SignErrorDataMessage>) => {
    if (!outcome.isDone) this.#declined = outcome
    this.emit({ step: 'begins' })
  }

  async #sign({ certificateNumber }: UserCertModel) {
    const device = await lookUp(() => cloudDevice().get(), translate('error_data'))
    if (!device) return this.notify({})
    const { state, deviceId } = device
    if (state === 'noDeviceRegisted' || state === 'registedButNotActive') {
      return this.notify({ missing: state })
    }
    if (state === 'registedAndActive' && !(await hasBiometricSignIn())) {
      return this.notify({ missing: 'biometricSignIn' })
    }
    const sent = await send(null, () => this.signature.send({ certificateNumber, deviceId }), {
      success: '',
      // The caller tells people about a refusal.
      failure: (refusal) => (refusal ? '' : translate('check_internet')),
      unclear: () => '',
    })
    const transaction = transactionIn(sent.value)
    if (!transaction) return this.notify({ outcome: sent.isDone ? new Outcome('unclear') : sent })

    const { textIds, isMultiSign } = this.signature
    const seconds = isMultiSign ? 120 : 60
    const until = Date.now() + seconds * 1000
    this.countdown.start(seconds)
    const { signId, transactionId } = transaction
    const textId = isMultiSign ? Number(signId) : (textIds[0] ?? 0)
    this.emit(
      state === 'registedAndActive'
        ? { step: 'here', awaited: { textId, transactionId, until } }
        : { step: 'elsewhere', devices: userCertificates().state.value?.cloudCaSummary.devices ?? [] },
    )
    await this.#follow(transaction, until)
  }

  /** Waits for the result of Viettel Cloud CA, even if the person leaves the sheet. */
  async #follow(transaction: DeviceRegisterRequest, until: number) {
    const wait = (isOver: (said: SignErrorDataMessage) => boolean) =>
      askAgain((signal) => this.repository.getSignResult(transaction, signal), isOver, until)
    // The texts that still need this signature. Meanwhile some may be rejected, or signed in another way.
    let { textIds: unsigned } = this.signature
    const leave = eventBus.on(SignListsChangedEvent, ({ doneIds }) => {
      unsigned = unsigned.filter((id) => !doneIds.includes(id))
    })
    const isOpen = () => !this.ending.aborted
    const answer = await wait((said) => {
      const isGivenUp = this.#declined !== null || unsigned.length === 0
      return !isWaiting(said) || (isOpen() && isGivenUp)
    })
    leave()
    // `answer` is only null if the session has ended.
    if (!answer) return
    if (unsigned.length === 0 && !isSigned(answer.value)) return this.notify({})
    if (isOpen() && this.#declined && answer.value && isWaiting(answer.value)) {
      this.notify({ outcome: this.#declined })
      // Another device may still agree. People are only told if it does.
      const later = await wait((said) => !isWaiting(said))
      if (later && isSigned(later.value)) this.signature.signedLate(later.value)
      return
    }
    const outcome = decisionIn(answer)
    if (isOpen()) this.notify({ outcome })
    else if (outcome.isDone) this.signature.signedLate(outcome.value)
    else tellLate(outcome, this.signature.textIds)
  }
}

const isSigned = (said: SignErrorDataMessage | null) => said?.errorCode === '0'

/** Whether no device has agreed or refused yet. */
const isWaiting = ({ errorCode }: SignErrorDataMessage) => errorCode === '37' || errorCode === '38'

function decisionIn(answer: Outcome<SignErrorDataMessage>) {
  const { value: said, refusal } = answer
  if (refusal || isSigned(said)) return answer
  if (!said) return new Outcome<SignErrorDataMessage>('unclear')
  if (!isWaiting(said)) return refusedWith(said)
  showStatusToast('error', 'Kết quả chờ ký thất bại , Hết thời gian ký')
  return refusedWith(new SignErrorDataMessage({ errorCode: '886', message: 'Hết thời gian ký' }))
}

/** Returns null if the bank doesn't name the transaction. The outcome then stays unknown. */
function transactionIn(said: SignErrorDataMessage | null) {
  try {
    return said && DeviceRegisterRequest.fromJsonString(said.message)
  } catch {
    return null
  }
}

/** Reports a failed signature after the person has left the sheet. */
function tellLate({ refusal }: Outcome, textIds: readonly number[]) {
  if (!refusal) showStatusToast('error', translate('sign_error_unknown_exception'))
  else if (refusal.code !== '886') showStatusToast('error', refusal.message || translate('sign_verify_fail'))
  const [textId = null] = textIds.length === 1 ? textIds : []
  eventBus.fire(new SignListsChangedEvent(textId))
}

type CloudCaSignState =
  /** Something is being loaded or sent. */
  | { readonly step: 'begins' }
  | { readonly step: 'choice'; readonly certificates: readonly UserCertModel[] }
  /** The person is asked to agree on this device. */
  | { readonly step: 'here'; readonly awaited: AwaitedSignature }
  | { readonly step: 'elsewhere'; readonly devices: readonly CloudCaDevice[] }

/** Without an `outcome`, nothing was sent, or no text needs the signature any more. */
interface CloudCaSignEnd {
  readonly outcome?: Outcome<SignErrorDataMessage>
  /** Tells why this device can't sign yet. */
  readonly missing?: CloudDeviceState | 'biometricSignIn'
}
