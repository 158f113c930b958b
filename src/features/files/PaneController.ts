import { isImageFile } from '../../models/fileNames'
import type { FileModel } from '../../services/files/FileModel'
import { fetchToShow } from '../../shared/files/fetchFile'
import type { FileToShow } from '../../shared/files/openAttachedFile'
import { StateController } from '../../state/StateController'
import { translate } from '../../ui_kit/texts/LanguageController'
import { showErrorToast } from '../../ui_kit/toasts/toasts'
import { openPdf } from './openPdf'
import { openPicture } from './openPicture'
import type { Pages } from './pages'

/** The file of one pane. It stays until the next one is there. */
export class PaneController extends StateController<PaneState> {
  constructor(private readonly opened: FileToShow) {
    super({ file: opened.file, pages: null, openings: 0, hasFailed: false, quarterTurns: 0, page: 0 })
  }

  /** Opens the first file, when the pane is first seen. */
  shown = this.single(async () => {
    if (this.state.pages) return
    await this.#show(this.opened.file, this.opened.content, () => this.state.pages !== null)
    this.emit({ hasFailed: this.state.pages === null })
  })

  /** True when it shows now: other files are saved to the device. Each comes as the first one did. */
  fileChosen = this.latest(async (signal, file: FileModel) => {
    const content = await fetchToShow(file, this.opened)
    return content !== undefined && !signal.aborted && (await this.#show(file, content, () => signal.aborted))
  })

  /** Anticlockwise. Another file stays turned, too. */
  turned() {
    this.emit({ quarterTurns: (this.state.quarterTurns + 3) % 4 })
  }

  pageReached(page: number) {
    this.emit({ page })
  }

  override dispose() {
    super.dispose()
    this.state.pages?.close()
  }

  /** One that opens slowly must not take the place of one that was chosen later. */
  async #show(file: FileModel, content: Blob, isOvertaken: () => boolean) {
    try {
      const pages = await (isImageFile(file.name) ? openPicture(content) : openPdf(content))
      // The person may have left meanwhile, too.
      if (this.ending.aborted || isOvertaken()) {
        pages.close()
        return false
      }
      const former = this.state.pages
      this.emit({ file, pages, openings: this.state.openings + 1, hasFailed: false, page: 0 })
      // What is being drawn ends first.
      setTimeout(() => former?.close())
      return true
    } catch {
      showErrorToast(translate('file_not_found'))
      return false
    }
  }
}

export interface PaneState {
  readonly file: FileModel
  /** Null until the first file has been opened. */
  readonly pages: Pages | null
  /** How many files have been opened here: each begins at its first page, also one that is chosen again. */
  readonly openings: number
  /** The first file can't be read. */
  readonly hasFailed: boolean
  /** Clockwise, from 0 to 3. */
  readonly quarterTurns: number
  /** Counted from 0. */
  readonly page: number
}
