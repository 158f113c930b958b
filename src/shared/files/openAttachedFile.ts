import type { FileModel } from '../../services/files/FileModel'
import type { SignInfoModel } from '../../services/sign/SignInfoModel'
import type { Followed } from '../../state/StateController'
import { navigation } from '../../ui_kit/navigator/NavigationService'
import type { SignOutcome, TextToSign } from '../signtext/TextToOpen'
import type { DownloadSource } from './FileDownload'
import { fetchToShow, isViewable } from './fetchFile'

/**
 * Fetches a file and opens PDFs and pictures in the viewer; anything else is saved to the device. Gives what came of
 * a signature in the viewer. `ending` is that of the one text or document whose file it is: for another one nothing
 * opens any more.
 *
 *   openAttachedFile(file, { ending: this.ending, attachments })
 */
export async function openAttachedFile(
  file: FileModel,
  options: FileOptions,
): Promise<SignOutcome | undefined> {
  const content = await fetchToShow(file, options, isViewable(file) ? viewerCode() : null)
  return content && navigation.open('/PDFViewerScreen', { ...options, file })
}

/** Comes together with the file. When it fails the navigator asks for it once more, and tells the person. */
function viewerCode() {
  const name = '/PDFViewerScreen'
  return navigation.isLoaded(name) ? null : navigation.load(name).catch(() => {})
}

export interface FileOptions extends DownloadSource {
  /** The steps of a text, for the opinions beside its files. */
  readonly signInfo?: SignInfoModel | null
  /** On tablets a text can be signed from its files. */
  readonly signing?: FileSigning
  /** The other files of the one who asks for an opinion. */
  readonly opinionFiles?: readonly FileModel[]
}

/** What this person may do with the text, which may still be on its way. */
export type FileSigning = Followed<{
  readonly canSign: boolean
  readonly canReject: boolean
  /** For `SignPanel`. */
  readonly text: Omit<TextToSign, 'isReject'> | null
}>

export interface FileToShow extends FileOptions {
  readonly file: FileModel
}
