import { shortenFileName } from '../../models/fileNames'
import { sameWords } from '../../models/sameWords'
import { refusalOf } from '../../network/refusalOf'
import { isCancelled } from '../../platform/isCancelled'
import type { CommentFile } from '../../services/files/CommentFile'
import { ScanUploadRepository } from '../../services/files/ScanUploadRepository'
import { StateController } from '../../state/StateController'
import { whileBusy } from '../../ui_kit/busy/whileBusy'
import { translate } from '../../ui_kit/texts/LanguageController'
import { showErrorToast } from '../../ui_kit/toasts/toasts'
import { askReplaceFile } from './askReplaceFile'
import { sizeLimit } from './checkPickedFiles'

/**
 * The files that are attached to a comment or a form. They are uploaded as soon as they are picked, and the form then
 * sends `state.files`. The forms of missions set `upload`, because their files are stored elsewhere.
 */
export class CommentAttachmentController extends StateController<CommentAttachmentState> {
  constructor(
    files: readonly CommentFile[] = [],
    private readonly upload: 'uploadScan' | 'uploadScanSecure' = 'uploadScan',
  ) {
    super({ files, removedCount: 0 })
  }

  filesPicked = this.single(async (signal, picked: readonly File[]) => {
    const accepted = await this.#accepted(picked)
    if (accepted.length === 0 || signal.aborted) return
    try {
      const firstNumber = nextPhotoNumber(this.state)
      const service = new ScanUploadRepository()
      const uploaded = await whileBusy(() => service[this.upload](accepted, { firstNumber }))
      const kept = this.state.files.filter(({ fileName }) => !holds(uploaded, fileName))
      this.emit({ files: [...uploaded, ...kept] })
    } catch (error) {
      if (isCancelled(error)) return
      showErrorToast(refusalOf(error)?.message || `${translate('upload_file_error')}!`)
    }
  })

  /** Replaces all files, for example by those of a restored draft. */
  filesGiven = (files: readonly CommentFile[]) => this.emit({ files })

  fileRemoved(file: CommentFile) {
    this.emit({
      files: this.state.files.filter((each) => each !== file),
      removedCount: this.state.removedCount + 1,
    })
  }

  /**
   * Leaves out files that are too large. If a name is taken, people decide whether the new file replaces the old one.
   */
  async #accepted(picked: readonly File[]) {
    const accepted: File[] = []
    for (const file of picked) {
      if (file.size >= sizeLimit) showErrorToast(tooLarge(file.name))
      else if (!holds(this.state.files, file.name) || (await askReplaceFile(file.name))) accepted.push(file)
    }
    return accepted
  }
}

/** Whether one of the files has this name. The device and the service may encode its accents differently. */
const holds = (files: readonly CommentFile[], name: string) =>
  files.some(({ fileName }) => sameWords(fileName, name))

export interface CommentAttachmentState {
  readonly files: readonly CommentFile[]
  readonly removedCount: number
}

const tooLarge = (name: string) =>
  `${translate('upload_file_error')}! "${shortenFileName(name)}" ${translate('capacity_exceeds_10mb')}`

/**
 * Returns the number for the name of the next photo. Numbers of removed photos aren't used again, because the service
 * may still have those photos.
 */
function nextPhotoNumber({ files, removedCount }: CommentAttachmentState) {
  const numbers = files.flatMap(({ fileName }) => {
    const [, number] = /Image_(?:IOS|Android)_(\d*)/.exec(fileName) ?? []
    return number === undefined ? [] : [Number(number)]
  })
  return Math.max(numbers.length + removedCount, ...numbers) + 1
}
