import { decodeDataUriBase64 } from '../../../models/dataUri'
import { formatDate } from '../../../models/dates'
import { RequestException } from '../../../network/RequestException'
import { SignImageRepository, type StaffImageSign } from '../../../services/sign/SignImageRepository'
import { Loaded } from '../../../state/Loaded'
import { SessionStore } from '../../../state/Session'
import { StateController } from '../../../state/StateController'
import { send } from '../../../ui_kit/busy/send'
import { translate } from '../../../ui_kit/texts/LanguageController'

export class SignatureImageController extends StateController<SignatureImageState> {
  readonly registered = this.own(
    new Loaded<{ readonly image: StaffImageSign | null }>(async (signal) => ({
      image: await this.#findImage(signal),
    })),
  )

  constructor(private readonly repository = new SignImageRepository()) {
    super({ taken: null })
  }

  pictureTaken(picture: Blob) {
    const address = URL.createObjectURL(picture)
    this.own(() => URL.revokeObjectURL(address))
    this.emit({ taken: { picture, address } })
  }

  /** Returns true if the bank has the new picture. */
  async uploadRequested() {
    const { taken } = this.state
    if (!taken) return false
    const name = `${SessionStore.current.user.username}_${formatDate('yyyyMMdd', new Date())}_anh1.png`
    const isFirst = !this.registered.state.value?.image
    const upload = () => this.repository.uploadSignImage(new File([taken.picture], name))
    const failure = translate('image_sign_not_uploaded')
    const { isDone } = await send(taken.picture, upload, {
      success: translate(isFirst ? 'upload_image_sign_success' : 'update_image_sign_success'),
      failure: (refusal) => refusal?.message || failure,
      isDone: async (signal) => isSame(await this.#findImage(signal), taken.picture),
      unclear: (error) =>
        error instanceof RequestException && error.reply
          ? failure
          : `${translate('maybe_done')}\n${translate('image_sign')}`,
    })
    return isDone
  }

  async #findImage(signal: AbortSignal) {
    const { employeeId } = SessionStore.current.user
    const images = await this.repository.getSignImages(employeeId, signal)
    return images.find(({ type }) => type === 1) ?? null
  }
}

async function isSame(stored: StaffImageSign | null, picture: Blob) {
  const bytes = stored && decodeDataUriBase64(`data:image/png;base64,${stored.base64Image}`)
  const sent = new Uint8Array(await picture.arrayBuffer())
  return bytes?.length === sent.length && bytes.every((byte, place) => byte === sent[place])
}

interface SignatureImageState {
  /** Null until the person has taken a picture. */
  readonly taken: { readonly picture: Blob; readonly address: string } | null
}
