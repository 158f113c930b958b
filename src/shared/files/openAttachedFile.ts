import type { FileModel } from '../../services/files/FileModel'
import type { SignInfoModel } from '../../services/sign/SignInfoModel'
import { SessionStore } from '../../state/Session'
import type { Followed } from '../../state/StateController'
import { navigation } from '../../ui_kit/navigator/NavigationService'
import type { SignOutcome, TextToSign } from '../signtext/TextToOpen'
import type { DownloadSource } from './FileDownload'
import { fetchToShow, isViewable } from './fetchFile'

/**
 * Fetches a file and opens PDFs and pictures in the viewer; anything else is saved to the device. Gives what the
 * viewer gave: { readed: true } when the person left it by its own back control, what came of a signature, or
 * nothing.
 *
 *   const result = await openAttachedFile(file, { attachments })
 *   if (typeof result === 'object') this.documents.documentRead(id)
 */
export async function openAttachedFile(
  file: FileModel,
  options: FileOptions,
): Promise<ViewerResult | undefined> {
  // A second tap must not open a second viewer. But a page that a message has opened over one has files of its own.
  const openedFrom = SessionStore.current.keep(openAttachedFile, () => new Set<unknown>())
  const place = navigation.state.layers.at(-1)
  if (openedFrom.has(place)) return undefined
  openedFrom.add(place)
  try {
    // The viewer's code comes beside the file.
    if (isViewable(file)) navigation.load('/PDFViewerScreen').catch(() => {})
    const content = await fetchToShow(file, options)
    return content && (await navigation.open('/PDFViewerScreen', { ...options, file, content }))
  } finally {
    openedFrom.delete(place)
  }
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

export type ViewerResult = { readonly readed: true } | SignOutcome

export interface FileToShow extends FileOptions {
  readonly file: FileModel
  readonly content: Blob
}
