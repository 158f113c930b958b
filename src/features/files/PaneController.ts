import { isImageFile, shortenFileName } from '../../models/fileNames'
import type { FileModel } from '../../services/files/FileModel'
import { fetchToShow, forgetCopy, saveFile } from '../../shared/files/fetchFile'
import type { FileToShow } from '../../shared/files/openAttachedFile'
import { StateController } from '../../state/StateController'
import { askConfirmation } from '../../ui_kit/dialogs/ConfirmDialog'
import type { TextKey } from '../../ui_kit/texts/keys'
import { translate } from '../../ui_kit/texts/LanguageController'
import { openPdf } from './openPdf'
import { openPicture } from './openPicture'
import { LockedFile, type Pages, ReaderMissing } from './pages'

/** The file of one pane. It stays until the next one is there. */
export class PaneController extends StateController<PaneState> {
  constructor(private readonly opened: FileToShow) {
    super({ file: opened.file, pages: null, openings: 0, fault: null, quarterTurns: 0, page: 0 })
  }

  /** Opens the first file, when the pane is first seen. Why it doesn't show stands in its place. */
  async shown() {
    const { file, pages } = this.state
    if (pages) return
    this.#isFirstAwaited = true
    this.emit({ fault: null })
    const opened = await this.#open(file)
    if (!opened) return
    this.#isFirstAwaited = false
    if (!opened.isShown) this.emit({ fault: opened.fault ?? 'error_download_file' })
  }
  #isFirstAwaited = false

  /**
   * True when it shows now, from this page on: other files are saved to the device. Each comes as the first one did. When
   * it can't be shown the person is told, and may save it; the pane stays as it was.
   */
  async fileChosen(file: FileModel, page?: number) {
    const opened = await this.#open(file, page)
    // The first one had to give way.
    if (opened && !opened.isShown && this.#isFirstAwaited) void this.shown()
    if (opened?.fault && (await askToSave(file, opened.fault))) await saveFile(file, this.#source)
    return opened?.isShown ?? false
  }

  readonly #open = this.latest(async (signal, file: FileModel, page?: number): Promise<Opened> => {
    const content = await fetchToShow(file, this.#source)
    if (!content) return { isShown: false, fault: null }
    try {
      const pages = await (isImageFile(file.name) ? openPicture(content) : openPdf(content))
      if (signal.aborted) pages.close()
      else this.#show({ file, pages, page: page ?? 0 })
      return { isShown: true, fault: null }
    } catch (error) {
      const fault = faultOf(error)
      // The bank may have a sound one.
      if (fault === 'file_not_shown' && !signal.aborted) forgetCopy(file, this.#source)
      return { isShown: false, fault }
    }
  })

  #show(opened: Pick<PaneState, 'file' | 'pages' | 'page'>) {
    const former = this.state.pages
    this.emit({ ...opened, openings: this.state.openings + 1, fault: null })
    // What is being drawn ends first.
    setTimeout(() => former?.close())
  }

  /** A page could not be drawn, and the person wants it all the same: the file opens anew, where it is read. */
  pageRetried(error: unknown) {
    if (!(error instanceof ReaderMissing)) forgetCopy(this.state.file, this.#source)
    return this.fileChosen(this.state.file, this.state.page)
  }

  /** Another application may show it. */
  saveRequested() {
    return saveFile(this.state.file, this.#source)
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
}

/** Why a file that has come whole doesn't show. */
function faultOf(error: unknown) {
  if (error instanceof LockedFile) return 'file_locked'
  return error instanceof ReaderMissing ? 'load_failed' : 'file_not_shown'
}

const askToSave = ({ name }: FileModel, fault: TextKey) =>
  askConfirmation({
    title: shortenFileName(name),
    message: translate(fault),
    cancelLabel: translate('close'),
    confirmLabel: translate('save_file'),
  })

/** Without a fault it didn't come, which the person knows, or was saved. */
interface Opened {
  readonly isShown: boolean
  readonly fault: TextKey | null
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
