import { SignErrorDataMessage } from '../../../network/envelopes'
import { Outcome } from '../../../network/Outcome'
import { CloudCaRepository, DeviceRegisterRequest } from '../../../services/certificates/CloudCaRepository'
import { RemoteCaRepository, userCertificates } from '../../../services/certificates/RemoteCaRepository'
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
import { reasonOrUsual } from '../sendStep'
import { askAgain } from './askAgain'
import { hasBiometricSignIn } from './biometricSignIn'

/** Signs with a certificate of the cloud, which one of the person's devices has to agree to. */
export class CloudCaSignController extends StateController<CloudCaSignState, CloudCaSignEnd> {
  /** How long the authority waits for a device. */
  readonly countdown = this.own(new Countdown())
  #hasRefused = false

  constructor(
    private readonly signature: CloudSignature,
    private readonly repository = new CloudCaRepository(),
  ) {
    super({ step: 'begins' })
  }

  /** The default certificate goes without saying. */
  started = this.single(async () => {
    const all = await lookUp(() => userCertificates().get(), translate('error_data'))
    if (!all) return this.notify({})
    const { certificates } = all.cloudCaSummary
    const usual = certificates.find(({ isDefault }) => isDefault)
    if (usual) await this.#sign(usual)
    else this.emit({ step: 'choice', certificates })
  })

  /** From now on it is the default one. */
  certificateChosen = this.single(async (_, certificate: UserCertModel) => {
    const { certificateNumber } = certificate
    const { isDone } = await send(
      () => new RemoteCaRepository().updateDefaultCertificate(certificateNumber),
      { success: translate('update_cert_default_success'), failure: reasonOrUsual },
    )
    if (!isDone) return
    void userCertificates().load()
    await this.#sign(certificate)
  })

  /** The component on this device has agreed, or didn't: then nobody waits for the authority any more. */
  deviceAnswered = (outcome: Outcome<SignErrorDataMessage>) => {
    if (outcome.isDone) return this.emit({ step: 'begins' })
    this.#hasRefused = true
    this.notify({ outcome })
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
    const quiet = { success: '', failure: '', unclear: () => '' }
    const sent = await send(() => this.signature.send({ certificateNumber, deviceId }), quiet)
    const transaction = transactionIn(sent.value)
    if (!transaction) return this.notify({ outcome: sent.isDone ? new Outcome('unclear') : sent })

    const { textIds, isMultiSign } = this.signature
    const seconds = isMultiSign ? 120 : 60
    const until = Date.now() + seconds * 1000
    this.countdown.start(seconds)
    this.emit(
      state === 'registedAndActive'
        ? { step: 'here', textId: isMultiSign ? Number(transaction.signId) : (textIds[0] ?? 0), until }
        : { step: 'elsewhere', devices: userCertificates().state.value?.cloudCaSummary.devices ?? [] },
    )
    const outcome = await this.#decision(transaction, until)
    if (!outcome) return
    if (this.ending.aborted) tellLate(outcome, textIds)
    else this.notify({ outcome })
  }

  /** Null when nobody waits for it any more. */
  async #decision(transaction: DeviceRegisterRequest, until: number) {
    const waits = ({ errorCode }: SignErrorDataMessage) => errorCode === '37' || errorCode === '38'
    const answer = await askAgain(
      (signal) => this.repository.getSignResult(transaction, signal),
      (said) => this.#hasRefused || !waits(said),
      until,
    )
    if (this.#hasRefused) return null
    if (!answer || answer.refusal) return answer
    const said = answer.value
    if (said?.errorCode === '0') return answer
    if (said && !waits(said)) return refusedWith(said)
    showStatusToast('error', 'Kết quả chờ ký thất bại , Hết thời gian ký')
    return refusedWith(new SignErrorDataMessage({ errorCode: '886', message: 'Hết thời gian ký' }))
  }
}

/** Null where the bank doesn't name it: then nobody learns what came of it. */
function transactionIn(said: SignErrorDataMessage | null) {
  try {
    return said && DeviceRegisterRequest.fromJsonString(said.message)
  } catch {
    return null
  }
}

/** The person is somewhere else by now. */
function tellLate({ isDone, refusal }: Outcome, textIds: readonly number[]) {
  if (isDone) showStatusToast('success', translate('sign_success'))
  else if (refusal?.code !== '886')
    showStatusToast('error', refusal?.message || translate('sign_verify_fail'))
  const [textId = null] = textIds.length === 1 ? textIds : []
  eventBus.fire(new SignListsChangedEvent(textId, isDone ? textIds : []))
}

type CloudCaSignState =
  /** Something is on its way. */
  | { readonly step: 'begins' }
  | { readonly step: 'choice'; readonly certificates: readonly UserCertModel[] }
  /** The component on this device is asked. */
  | { readonly step: 'here'; readonly textId: number; readonly until: number }
  | { readonly step: 'elsewhere'; readonly devices: readonly CloudCaDevice[] }

/** Without an outcome nothing was sent. */
interface CloudCaSignEnd {
  readonly outcome?: Outcome<SignErrorDataMessage>
  /** What the person has to see to first. */
  readonly missing?: CloudDeviceState | 'biometricSignIn'
}
