import { downloadInParts } from '../../network/downloadInParts'
import { refusalOf } from '../../network/refusalOf'
import { decryptBytesWithSessionKey, keyOf } from '../../network/sessionCipher'
import type { FileModel } from '../../services/files/FileModel'
import { FileRepository, type FileSource } from '../../services/files/FileRepository'
import { SessionStore } from '../../state/Session'
import { StateController } from '../../state/StateController'

/** Downloads one file. The download is cancelled when this controller is disposed of. */
export class FileDownload extends StateController<DownloadState> {
  constructor(
    private readonly file: FileModel,
    private readonly source: DownloadSource,
    private readonly askPassword: (isRepeated: boolean) => Promise<string | undefined>,
    private readonly files = new FileRepository(),
  ) {
    super({ received: 0, size: file.fileSize, isAskingPassword: false })
  }

  /** Returns the file. Undefined if the download was cancelled, or if the person didn't enter the password. */
  start = this.single(async (cancelled): Promise<Blob> => {
    const session = SessionStore.current
    // The download ends with the session, so that no part is requested with the token of the next person.
    const signal = AbortSignal.any([cancelled, session.ending, this.source.ending])
    if (this.source.isOpinionFile) {
      const onProgress = (received: number) => this.emit({ received })
      const bytes = await this.files.downloadOpinionFile(this.file, { signal, onProgress })
      return new Blob([decryptBytesWithSessionKey(bytes, session)])
    }
    const info = await this.#askInfo(signal)
    this.source.onRead?.()
    const { meetingRecordId, id } = this.file
    if (this.source.origin === 'meetingRecord' && meetingRecordId && id) {
      void this.files.recordMeetingRecordDownload(this.file)
    }
    return downloadInParts(info, {
      key: keyOf(session),
      signal,
      onProgress: (bytes) => this.emit({ received: this.state.received + bytes }),
      fetchPart: (part, call) => this.files.downloadPart(info.fileEntryId, part, this.source, call),
    })
  })

  /** Returns the information for the download. If the file has a password, asks the person for it until it is right. */
  async #askInfo(signal: AbortSignal) {
    let password: string | undefined
    for (let isRepeated = false; ; isRepeated = true) {
      try {
        return await this.files.getDownloadInfo(this.file, this.source, password ?? null, { signal })
      } catch (error) {
        if (refusalOf(error)?.code !== '4006') throw error
      }
      this.emit({ isAskingPassword: true })
      password = await this.askPassword(isRepeated)
      signal.throwIfAborted()
      // The person doesn't know the password. `isAskingPassword` stays true, which tells the caller the reason.
      if (!password) throw new DOMException('No password', 'AbortError')
      this.emit({ isAskingPassword: false })
    }
  }
}

export interface DownloadSource extends FileSource {
  /** Aborted when people leave the text or document to which the file belongs. */
  readonly ending: AbortSignal
  /** Whether the file belongs to a request for an opinion. */
  readonly isOpinionFile?: boolean
  /** Called when the bank begins to count the document as read. */
  onRead?(): void
}

export interface DownloadState {
  /** In bytes. */
  readonly received: number
  /** In bytes, as the service says. It may be wrong, or 0. */
  readonly size: number
  readonly isAskingPassword: boolean
}
