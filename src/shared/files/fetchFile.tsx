import { isImageFile, isPdfFile } from '../../models/fileNames'
import { RequestException } from '../../network/RequestException'
import { refusalOf } from '../../network/refusalOf'
import { hasNewVersion } from '../../platform/newVersion'
import type { FileModel } from '../../services/files/FileModel'
import { sessionFiles } from '../../services/files/sessionFiles'
import { SessionStore } from '../../state/Session'
import { navigation } from '../../ui_kit/navigator/NavigationService'
import { askToReload } from '../../ui_kit/navigator/showLoadFailed'
import { translate } from '../../ui_kit/texts/LanguageController'
import { showErrorToast } from '../../ui_kit/toasts/toasts'
import { DownloadProgressDialog } from './DownloadProgressDialog'
import { type DownloadSource, FileDownload } from './FileDownload'
import { askFilePassword } from './FilePasswordDialog'

/**
 * Returns a PDF or a picture, to be shown. Any other file is saved to the device. A file that was already downloaded in
 * this session isn't downloaded again.
 *
 * A dialog covers the page until the file and `code`, the code of the viewer, have loaded. Returns undefined if the
 * person cancelled, the download failed, or another page has opened meanwhile.
 */
export async function fetchToShow(
  file: FileModel,
  source: DownloadSource,
  code: Promise<unknown> | null = null,
): Promise<Blob | undefined> {
  if (isViewable(file)) return fetchCopy(file, source, code)
  await saveFile(file, source)
  return undefined
}

/** Saves a file to the device, where another application may open it. */
export async function saveFile(file: FileModel, source: DownloadSource) {
  if (await fetchCopy(file, source)) sessionFiles().openFileExternally(copyPath(file, source))
}

async function fetchCopy(file: FileModel, source: DownloadSource, code: Promise<unknown> | null = null) {
  const copies = sessionFiles()
  const path = copyPath(file, source)
  const copy = copies.get(path)
  const content = copy && !code ? copy : await fetchUnderDialog(file, source, { copy, code })
  if (content) copies.put(path, content)
  return content
}

export const isViewable = ({ name }: FileModel) => isPdfFile(name) || isImageFile(name)

/** Drops the copy, so that the file is downloaded again next time. */
export const forgetCopy = (file: FileModel, source: DownloadSource) =>
  sessionFiles().delete(copyPath(file, source))

/** Stores `content` as the copy of a file, so that the file isn't downloaded. */
export const keepCopy = (file: FileModel, source: DownloadSource, content: Blob) =>
  sessionFiles().put(copyPath(file, source), content)

async function fetchUnderDialog(file: FileModel, source: DownloadSource, { copy, code }: AtHand) {
  const session = SessionStore.current
  const opener = navigation.state.layers.at(-1)
  const download = new FileDownload(file, source, askFilePassword)
  const dialog = navigation.show(() => <DownloadProgressDialog download={download} />, { leaveBy: 'back' })
  const progress = navigation.state.layers.at(-1)
  void dialog.then(() => download.dispose())
  try {
    const content = copy ?? (await download.start())
    if (session.ending.aborted) return undefined
    if (!content) {
      if (download.state.isAskingPassword) showErrorToast('Tải file không thành công')
      return undefined
    }
    if (content.size === 0) throw new Error('The file is empty')
    await code
    // Meanwhile a push message may have opened another page, or another text may have replaced this one.
    const [below, top] = navigation.state.layers.slice(-2)
    return below === opener && top === progress && !source.ending.aborted ? content : undefined
  } catch (error) {
    // A newer version may have replaced the code that receives files. Then only a reload helps.
    const hasNoAnswer = error instanceof RequestException && !error.reply
    if (hasNoAnswer && (await hasNewVersion())) void askToReload()
    else showErrorToast(failureText(error))
    return undefined
  } finally {
    progress?.close()
  }
}

interface AtHand {
  readonly copy: Blob | undefined
  readonly code: Promise<unknown> | null
}

/** Contains all ids, because different files can have the same name. The last part names the file that is saved. */
function copyPath(file: FileModel, { origin, isOpinionFile }: DownloadSource) {
  const { id, meetingRecordId, textId, documentId, textAttachId, attachId, attachmentId } = file
  const ids = [id, meetingRecordId, textId, documentId, textAttachId, attachId, attachmentId]
  const savedName = file.name.replaceAll('/', '-')
  return [origin, isOpinionFile, file.filesCommentSignId, ...ids, file.path, savedName].join('/')
}

function failureText(error: unknown) {
  if (error instanceof RangeError) return translate('out_of_memory_download')
  const refusal = refusalOf(error)
  if (!refusal && !(error instanceof RequestException)) return translate('file_not_found')
  const status = error instanceof RequestException ? error.reply?.status : undefined
  if (status === 429 || status === 509) return translate('out_of_bandwidth')
  return refusal?.message || translate('error_download_file')
}
