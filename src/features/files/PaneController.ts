import { isImageFile, shortenFileName } from '../../models/fileNames'
import { hasNewVersion } from '../../platform/newVersion'
import type { FileModel } from '../../services/files/FileModel'
import { fetchToShow, forgetCopy, saveFile } from '../../shared/files/fetchFile'
import type { FileToShow } from '../../shared/files/openAttachedFile'
import { StateController } from '../../state/StateController'
import { askConfirmation } from '../../ui_kit/dialogs/ConfirmDialog'
import { askToReload } from '../../ui_kit/navigator/showLoadFailed'
import type { TextKey } from '../../ui_kit/texts/keys'
import { translate } from '../../ui_kit/texts/LanguageController'
import { openPdf } from './openPdf'
import { openPicture } from './openPicture'
import { LockedFile, type Pages, ReaderMissing } from './pages'

/** Holds the file of one pane. It stays open until the next file can be shown. */
export class PaneController extends StateController<PaneState> {
  constructor(private readonly opened: FileToShow) {
    super({ file: opened.file, pages: null, openings: 0, fault: null, quarterTurns: 0, page: 0 })
  }

  /** Opens the first file when the pane appears. If that fails, the pane shows the reason. */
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
   * Opens another file, by default at its first page. Returns true if it is shown now. Files that can't be viewed here
   * are saved to the device. If opening fails, the pane stays as it was, and people are asked whether to save the file.
   */
  async fileChosen(file: FileModel, page?: number) {
    const opened = await this.#open(file, page)
    // The chosen file can't be shown, but opening it has cancelled the first file. So load the first file again.
    if (opened && !opened.isShown && this.#isFirstAwaited) void this.shown()
    if (opened?.fault === 'new_version') void askToReload()
    else if (opened?.fault && (await askToSave(file, opened.fault))) await saveFile(file, this.#source)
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
      const fault = await faultOf(error)
      // The stored copy may be damaged, so download the file again next time.
      if (fault === 'file_not_shown' && !signal.aborted) forgetCopy(file, this.#source)
      return { isShown: false, fault }
    }
  })

  #show(opened: Pick<PaneState, 'file' | 'pages' | 'page'>) {
    const former = this.state.pages
    this.emit({ ...opened, openings: this.state.openings + 1, fault: null })
    // Close the former file later, because one of its pages may still be being drawn.
    setTimeout(() => former?.close())
  }

  /** Called when people retry a page that couldn't be drawn. Opens the file again at the same page. */
  pageRetried(error: unknown) {
    if (!(error instanceof ReaderMissing)) forgetCopy(this.state.file, this.#source)
    return this.fileChosen(this.state.file, this.state.page)
  }

  saveRequested() {
    return saveFile(this.state.file, this.#source)
  }

  /** Turns the pages anticlockwise, also those of files that are opened later. */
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

/** Returns why a file that was loaded completely can't be shown. */
async function faultOf(error: unknown) {
  if (error instanceof LockedFile) return 'file_locked'
  if (!(error instanceof ReaderMissing)) return 'file_not_shown'
  return (await hasNewVersion()) ? 'new_version' : 'load_failed'
}

const askToSave = ({ name }: FileModel, fault: TextKey) =>
  askConfirmation({
    title: shortenFileName(name),
    message: translate(fault),
    cancelLabel: translate('close'),
    confirmLabel: translate('save_file'),
  })

/**
 * The result of opening a file. If `isShown` is false and `fault` is null, the file was saved, or people have seen a
 * message.
 */
interface Opened {
  readonly isShown: boolean
  readonly fault: TextKey | null
}

export interface PaneState {
  readonly file: FileModel
  /** Null until the first file has been opened. */
  readonly pages: Pages | null
  /** How many files have been opened here. With each new number the view starts again, even for the same file. */
  readonly openings: number
  /** Why the first file can't be shown. Null if it can. */
  readonly fault: TextKey | null
  /** By how many quarters the pages are turned clockwise: 0 to 3. */
  readonly quarterTurns: number
  /** The page that people read, counted from 0. */
  readonly page: number
}
