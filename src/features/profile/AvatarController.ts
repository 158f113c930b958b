import { shrinkPicture } from '../../platform/pictures'
import { FileRepository } from '../../services/files/FileRepository'
import { SessionStore } from '../../state/Session'
import { StateController } from '../../state/StateController'
import { lookUp } from '../../ui_kit/busy/lookUp'
import { send } from '../../ui_kit/busy/send'
import { translate } from '../../ui_kit/texts/LanguageController'
import { showStatusToast } from '../../ui_kit/toasts/toasts'

/** A new picture of the signed-in person, before it is saved. */
export class AvatarController extends StateController<AvatarState> {
  readonly #session = SessionStore.current

  constructor(
    picture: Blob,
    private readonly files = new FileRepository(),
  ) {
    super({ picture, address: '' })
    this.pictureChosen(picture)
  }

  pictureChosen(picture: Blob) {
    const address = URL.createObjectURL(picture)
    this.own(() => URL.revokeObjectURL(address))
    this.emit({ picture, address })
  }

  /** Returns true if the new picture was saved and is shown. */
  saveRequested = this.single(async () => {
    const { picture } = this.state
    const path = await lookUp(() => this.#upload(picture), failure)
    if (!path) return false
    const former = this.#session.profileImage
    const { isDone } = await send(picture, () => this.files.saveAvatar(path), {
      success: '',
      failure,
      // If the bank now returns a different picture than before, the new one was saved. Without the former picture,
      // this can't be checked.
      ...(former && { isDone: async () => (await this.#shownPicture()).imageData !== former.imageData }),
      about: translate('upload_avatar'),
    })
    if (!isDone) return false
    const shown = await lookUp(() => this.#shownPicture(), translate('error_data'))
    if (!shown) return false
    this.#session.profileImage = shown
    showStatusToast('success', translate('upload_avatar_success'))
    return true
  })

  async #upload(picture: Blob) {
    const size = Number.POSITIVE_INFINITY
    const small = await shrinkPicture(picture, { width: size, height: size, quality: 0.4 })
    if (!small) throw new Error('The picture can not be read')
    return this.files.uploadPicture(new File([small], 'avatar.jpg'))
  }

  async #shownPicture() {
    const { employeeId } = this.#session.user
    const pictures = await this.files.findProfileImages([employeeId])
    const picture = pictures.find(({ userId }) => userId === employeeId)
    if (!picture) throw new Error('The service has no picture of the person')
    return picture
  }
}

/** This text is the same in both languages. */
const failure = 'Tải lên không thành công'

interface AvatarState {
  readonly picture: Blob
  /** The URL under which the page shows the picture. */
  readonly address: string
}
