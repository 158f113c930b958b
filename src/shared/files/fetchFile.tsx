import { isImageFile, isPdfFile } from '../../models/fileNames'
import { RequestException } from '../../network/RequestException'
import { refusalOf } from '../../network/refusalOf'
import type { FileModel } from '../../services/files/FileModel'
import { sessionFiles } from '../../services/files/sessionFiles'
import { SessionStore } from '../../state/Session'
import { navigation } from '../../ui_kit/navigator/NavigationService'
import { translate } from '../../ui_kit/texts/LanguageController'
import { showErrorToast } from '../../ui_kit/toasts/toasts'
import { DownloadProgressDialog } from './DownloadProgressDialog'
import { type DownloadSource, FileDownload } from './FileDownload'
import { askFilePassword } from './FilePasswordDialog'

/** A PDF or picture, to be shown. Anything else is saved to the device. */
export async function fetchToShow(file: FileModel, source: DownloadSource): Promise<Blob | undefined> {
  const fetched = await fetchFile(file, source)
  if (!fetched || isViewable(file)) return fetched?.content
  sessionFiles().openFileExternally(fetched.path)
  return undefined
}

export const isViewable = ({ name }: FileModel) => isPdfFile(name) || isImageFile(name)

/**
 * A file, from this session's copies or from the service, with a dialog that tells how far it is. Nothing when the
 * person cancelled it or was told why it can't be had. `path` finds the copy in `sessionFiles()`.
 */
async function fetchFile(file: FileModel, source: DownloadSource) {
  const { ending } = SessionStore.current
  const copies = sessionFiles()
  const path = copyPath(file, source)
  const copy = copies.get(path)
  if (copy) return { path, content: copy }

  const download = new FileDownload(file, source, askFilePassword)
  let closeDialog = () => {}
  const dialog = navigation.show(
    (close) => {
      closeDialog = close
      return <DownloadProgressDialog download={download} />
    },
    { leaveBy: 'back' },
  )
  void dialog.then(() => download.dispose())
  try {
    const content = await download.start()
    if (ending.aborted) return undefined
    if (!content) {
      if (download.state.isAskingPassword) showErrorToast('Tải file không thành công')
      return undefined
    }
    if (content.size === 0) throw new Error('The file is empty')
    copies.put(path, content)
    return { path, content }
  } catch (error) {
    const message = failureText(error)
    if (message) showErrorToast(message)
    return undefined
  } finally {
    closeDialog()
  }
}

/** Two files can have the same name, and different ones nearly the same. The end names the file that is saved. */
function copyPath(file: FileModel, { origin, isOpinionFile }: DownloadSource) {
  const { id, meetingRecordId, textId, documentId, textAttachId, attachId, attachmentId } = file
  const ids = [id, meetingRecordId, textId, documentId, textAttachId, attachId, attachmentId]
  return [origin, isOpinionFile, file.filesCommentSignId, ...ids, file.path, file.name].join('/')
}

function failureText(error: unknown) {
  if (error instanceof RangeError) return translate('out_of_memory_download')
  const refusal = refusalOf(error)
  if (!refusal && !(error instanceof RequestException)) return translate('file_not_found')
  const status = error instanceof RequestException ? error.reply?.status : undefined
  // The person has to sign in again, and is told so.
  if (status === 401 || status === 403) return ''
  if (status === 429 || status === 509) return translate('out_of_bandwidth')
  return refusal?.message || translate('error_download_file')
}
