import { downloadInParts } from '../../network/downloadInParts'
import { refusalOf } from '../../network/refusalOf'
import { decryptBytesWithSessionKey, keyOf } from '../../network/sessionCipher'
import type { FileModel } from '../../services/files/FileModel'
import { FileRepository, type FileSource } from '../../services/files/FileRepository'
import { SessionStore } from '../../state/Session'
import { StateController } from '../../state/StateController'

/** One file on its way. It ends with its controller: whoever leaves the dialog cancels it. */
export class FileDownload extends StateController<DownloadState> {
  constructor(
    private readonly file: FileModel,
    private readonly source: DownloadSource,
    private readonly askPassword: (isRepeated: boolean) => Promise<string | undefined>,
    private readonly files = new FileRepository(),
  ) {
    super({ received: 0, size: file.fileSize, isAskingPassword: false })
  }

  /** The file, or nothing when it was cancelled: by the person, or for want of a password. */
  start = this.single(async (cancelled): Promise<Blob> => {
    const session = SessionStore.current
    // The next part must not be asked for with the next person's token.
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

  /** Asks for the password as often as it is wrong. */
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
      // The person doesn't know it, and remains at the question.
      if (!password) throw new DOMException('No password', 'AbortError')
      this.emit({ isAskingPassword: false })
    }
  }
}

export interface DownloadSource extends FileSource {
  /** Of the controller of the one text or document that the file belongs to. */
  readonly ending: AbortSignal
  /** A file of somebody who asks for an opinion. */
  readonly isOpinionFile?: boolean
  /** The bank counts its document as read from now on. */
  onRead?(): void
}

export interface DownloadState {
  /** In bytes. */
  readonly received: number
  /** As the service says: it may be wrong, or 0. */
  readonly size: number
  readonly isAskingPassword: boolean
}
