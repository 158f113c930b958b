import type { FileModel } from '../../services/files/FileModel'
import type { SignInfoModel } from '../../services/sign/SignInfoModel'
import type { Followed } from '../../state/StateController'
import { navigation } from '../../ui_kit/navigator/NavigationService'
import type { SignOutcome, TextToSign } from '../signtext/TextToOpen'
import type { DownloadSource } from './FileDownload'
import { fetchToShow, isViewable } from './fetchFile'

/**
 * Loads a file and opens it in the viewer, if it is a PDF or a picture. Any other file is saved to the device. Returns
 * the outcome if people sign the text in the viewer. Nothing opens if `ending` has been aborted meanwhile, because
 * people have left the text or document.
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

/** Starts to load the code of the viewer. If that fails, `navigation.open` tries again and tells the person. */
function viewerCode() {
  const name = '/PDFViewerScreen'
  return navigation.isLoaded(name) ? null : navigation.load(name).catch(() => {})
}

export interface FileOptions extends DownloadSource {
  /** The steps of a text. The opinions in these steps are shown beside the file. */
  readonly signInfo?: SignInfoModel | null
  /** Set on tablets, where people can sign a text in the file viewer. */
  readonly signing?: FileSigning
  /** All files of the request for an opinion. */
  readonly opinionFiles?: readonly FileModel[]
}

/** Says what the person may do with the text. This can change while parts of the text are still loading. */
export type FileSigning = Followed<{
  readonly canSign: boolean
  readonly canReject: boolean
  /** The argument for `SignPanel`. */
  readonly text: Omit<TextToSign, 'isReject'> | null
}>

export interface FileToShow extends FileOptions {
  readonly file: FileModel
}
