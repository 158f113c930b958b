import { RequestException } from '../../../network/RequestException'
import { DeviceKeyRepository } from '../../../services/certificates/DeviceKeyRepository'
import { IdentityOcrData } from '../../../services/certificates/IdentityOcrData'
import { RemoteCaRepository } from '../../../services/certificates/RemoteCaRepository'
import { FormController } from '../../../shared/forms/FormController'
import { SessionStore } from '../../../state/Session'
import { StateController } from '../../../state/StateController'
import { lookUp } from '../../../ui_kit/busy/lookUp'
import { send } from '../../../ui_kit/busy/send'
import { serviceWordsOr } from '../../../ui_kit/busy/serviceWords'
import { isTabletLayout } from '../../../ui_kit/look/layout'
import { translate } from '../../../ui_kit/texts/LanguageController'
import { showToast } from '../../../ui_kit/toasts/toasts'
import { askForPassword } from '../keys/askForPassword'
import { certificateEnrolment } from '../keys/enrolments'
import { sendStep } from '../sendStep'
import { describeHere, reachableDevice } from '../thisDevice'
import { base64Of } from './base64Of'
import { faultsFor, holderOf, paperRegistration, type Registration, readPaper } from './registration'
import type { PaperSide } from './takePaper'

/**
 * Registers a certificate with an identity paper. The pictures are kept only here and disappear with the page, because
 * others could open accounts with them.
 */
export class EnrolmentCaptureController extends StateController<EnrolmentState, 'unreadable'> {
  readonly form

  constructor(
    readonly isForIntrust: boolean,
    private readonly repository = new RemoteCaRepository(),
  ) {
    super({ pictures: {}, step: 'pictures' })
    this.form = this.own(new FormController(empty, { faultsOf: faultsFor(isForIntrust) }))
  }

  pictureTaken(side: PaperSide, picture: Blob) {
    const address = URL.createObjectURL(picture)
    this.own(() => URL.revokeObjectURL(address))
    this.emit({ pictures: { ...this.state.pictures, [side]: { picture, address } } })
  }

  backToPictures = () => this.emit({ step: 'pictures' })

  /** Reads the paper. The phone number and e-mail address that people have typed stay, even after new pictures. */
  readRequested = this.single(async () => {
    const { ending } = SessionStore.current
    const images = await this.#images()
    if (!images) return
    const read = () => this.repository.ocrImage(images).catch(emptyIfAnswered)
    const paper = await lookUp(read, translate('check_internet'))
    if (!paper || ending.aborted) return
    if (!this.#isReadable(paper)) return this.notify('unreadable')
    this.form.changed(readPaper(paper))
    this.emit({ step: 'form' })
  })

  /** Returns true if the certificate was issued or requested. */
  registerRequested = this.single(async () => {
    const { values } = this.form.state
    return this.isForIntrust ? this.#registerWithIntrust(values) : this.#requestCertificate(values)
  })

  async #requestCertificate(values: Registration) {
    const { isDone } = await send(values, () => this.repository.requestCertificate(holderOf(values)), {
      success: translate('notify_success_register_cert'),
      failure: serviceWordsOr('register_cert_failed'),
      count: async (signal) => (await this.repository.getCertificates(signal)).orsaCaCertificates.length,
      about: translate('register_certificate'),
    })
    return isDone
  }

  async #registerWithIntrust(values: Registration) {
    const device = await reachableDevice()
    const images = await this.#images()
    if (!device || !images) return false
    const deviceInfo = { ...describeHere(device), type: isTabletLayout() ? 'Tablet' : 'mobile' } as const
    const request = paperRegistration(values, deviceInfo, images)
    const { isDone } = await sendStep(() => new DeviceKeyRepository().registerPaper(request))
    if (!isDone) return false
    const enrolment = certificateEnrolment('sign/v1.0/intrust-ca/request-certificate')
    const hasKey = (await askForPassword(enrolment)) === 'done'
    if (hasKey) showToast(translate('notify_success_register_cert'), 'top')
    return hasKey
  }

  /** Whether the paper's number was read, and for Intrust also all dates. */
  #isReadable({ idCard, birthDay, issueDate, validDate }: IdentityOcrData) {
    const hasAllDates = Boolean(birthDay && issueDate && validDate)
    return idCard !== '' && (hasAllDates || !this.isForIntrust)
  }

  async #images() {
    const { front, back } = this.state.pictures
    if (!front || !back) return null
    const [frontImage, backImage] = await Promise.all([base64Of(front.picture), base64Of(back.picture)])
    return { frontImage, backImage }
  }
}

/**
 * Returns an empty paper if the service has answered with an error: it couldn't read the pictures. Without an answer
 * the pictures may be fine, so this throws the error again.
 */
function emptyIfAnswered(error: unknown) {
  if (error instanceof RequestException && !error.reply) throw error
  return new IdentityOcrData()
}

const empty: Registration = {
  ...{ personalId: '', idPaperType: '', name: '', address: '', phone: '', email: '', sex: 'MALE' },
  ...{ issueDate: null, expiryDate: null, birthDate: null },
}

interface EnrolmentState {
  readonly pictures: { readonly [Side in PaperSide]?: { readonly picture: Blob; readonly address: string } }
  readonly step: 'pictures' | 'form'
}
