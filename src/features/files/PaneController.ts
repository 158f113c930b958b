import { isImageFile } from '../../models/fileNames'
import type { FileModel } from '../../services/files/FileModel'
import { fetchToShow, forgetCopy } from '../../shared/files/fetchFile'
import type { FileToShow } from '../../shared/files/openAttachedFile'
import { StateController } from '../../state/StateController'
import type { TextKey } from '../../ui_kit/texts/keys'
import { translate } from '../../ui_kit/texts/LanguageController'
import { showErrorToast } from '../../ui_kit/toasts/toasts'
import { openPdf } from './openPdf'
import { openPicture } from './openPicture'
import { LockedFile, type Pages, ReaderMissing } from './pages'

/** The file of one pane. It stays until the next one is there. */
export class PaneController extends StateController<PaneState> {
  constructor(private readonly opened: FileToShow) {
    super({ file: opened.file, pages: null, openings: 0, fault: null, quarterTurns: 0, page: 0 })
  }

  /** Opens the first file, when the pane is first seen. */
  shown() {
    if (!this.state.pages) void this.fileChosen(this.opened.file)
  }

  /** True when it shows now, from this page on: other files are saved to the device. Each comes as the first one did. */
  fileChosen = this.latest(async (signal, file: FileModel, page?: number) => {
    if (!this.state.pages) this.emit({ file, fault: null })
    const content = await fetchToShow(file, this.#source)
    if (!content) {
      if (!signal.aborted) this.emit({ fault: 'error_download_file' })
      return false
    }
    try {
      const pages = await (isImageFile(file.name) ? openPicture(content) : openPdf(content))
      if (signal.aborted) {
        pages.close()
        return false
      }
      const former = this.state.pages
      this.emit({ file, pages, openings: this.state.openings + 1, fault: null, page: page ?? 0 })
      // What is being drawn ends first.
      setTimeout(() => former?.close())
      return true
    } catch (error) {
      if (!signal.aborted) this.#failed(file, error)
      return false
    }
  })

  /** A page could not be drawn, and the person wants it all the same: the file opens anew, where it is read. */
  pageRetried(error: unknown) {
    if (!(error instanceof ReaderMissing)) forgetCopy(this.state.file, this.#source)
    return this.fileChosen(this.state.file, this.state.page)
  }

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

  get #source() {
    return { ...this.opened, ending: this.ending }
  }

  #failed(file: FileModel, error: unknown) {
    const fault = faultOf(error)
    // The bank may have a sound one.
    if (fault === 'file_not_found') forgetCopy(file, this.#source)
    if (this.state.pages) showErrorToast(translate(fault))
    else this.emit({ fault })
  }
}

function faultOf(error: unknown) {
  if (error instanceof LockedFile) return 'file_locked'
  return error instanceof ReaderMissing ? 'load_failed' : 'file_not_found'
}

export interface PaneState {
  readonly file: FileModel
  /** Null until the first file has been opened. */
  readonly pages: Pages | null
  /** How many files have been opened here: each begins at its first page, also one that is chosen again. */
  readonly openings: number
  /** Why the first file doesn't show. */
  readonly fault: TextKey | null
  /** Clockwise, from 0 to 3. */
  readonly quarterTurns: number
  /** Counted from 0. */
  readonly page: number
}
