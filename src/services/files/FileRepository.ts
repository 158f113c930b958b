import { ApiClient, type CallOptions, type DownloadOptions } from '../../network/ApiClient'
import { DownloadInfoModel } from '../../network/DownloadInfoModel'
import { ResponseCommon } from '../../network/envelopes'
import { RequestException } from '../../network/RequestException'
import { Logger } from '../../platform/Logger'
import { registry } from '../../state/ServiceRegistry'
import { DeviceInfo } from '../device/DeviceInfo'
import { CommentFile } from './CommentFile'
import type { DetailFileAttach } from './DetailFileAttach'
import { downloadIdOf, downloadKindOf } from './downloadKind'
import type { FileModel } from './FileModel'
import { UserImageModel } from './UserImageModel'

export class FileRepository {
  constructor(private readonly client = registry.get(ApiClient)) {}

  /** Returns the pictures of those people who have one. Returns none if the call fails. */
  async findProfileImages(userIds: readonly number[]): Promise<readonly UserImageModel[]> {
    try {
      return UserImageModel.listFromJson(await this.client.ask('file/v1.0/find-profile-images', { userIds }))
    } catch (error) {
      Logger.error('FileRepository', 'file/v1.0/find-profile-images error:', error)
      return []
    }
  }

  /** Returns the path for `saveAvatar`. */
  async uploadPicture(picture: File): Promise<string> {
    const [file] = CommentFile.listFromJson(await this.client.uploadFiles('file/v1.0/upload-v2', [picture]))
    if (!file?.uploadedPath) throw new Error('The service has kept no file')
    return file.uploadedPath
  }

  async saveAvatar(uploadedPath: string) {
    await this.client.ask('file/v1.0/save-avatar', { uploadedPath })
  }

  /**
   * Returns the parts of which a file consists. For a protected file the service refuses with the code "4006" until the
   * password is right.
   */
  async getDownloadInfo(file: FileModel, source: FileSource, password: string | null, options: CallOptions) {
    const [path, body] = source.useLegacyDownload
      ? (['file/v1.1/download-info', legacyQuestion(file, source, password)] as const)
      : ([infoPaths[source.origin ?? 'digitalSign'], { ...file.toJson(), passSecure: password }] as const)
    return DownloadInfoModel.fromJson(await this.client.ask(path, body, large(options)))
  }

  /** Returns one part, enciphered with the session key. */
  downloadPart(
    fileEntryId: string,
    part: number,
    { useLegacyDownload }: FileSource,
    options: DownloadOptions,
  ) {
    const path = useLegacyDownload ? 'file/v1.1/download' : 'file/v2.0/download'
    return this.client.download(path, { fileEntryId, part }, large(options))
  }

  /**
   * Returns a file of a request for an opinion, enciphered with the session key. If the service refuses, throws its
   * reason. No refusal ends the session, whatever its status is.
   */
  async downloadOpinionFile({ filesCommentSignId }: FileModel, options: CallOptions) {
    const call = { ...large(options), handsOverKey: true, mayRefuse: true }
    const asked = this.client.download('file/v1.0/opinion/download', filesCommentSignId, call)
    const bytes = await asked.catch((error) => {
      const reply = error instanceof RequestException && error.reply
      throw (reply && refusalIn(reply.bytes)) || error
    })
    const refusal = refusalIn(bytes)
    if (refusal) throw refusal
    return bytes
  }

  /** Tells the council who has read its records. If this fails, people can still read the file. */
  async recordMeetingRecordDownload({ meetingRecordId, id }: FileModel) {
    const path = 'calendar/v1.0/administrative-council/history-download-file-meeting-record'
    try {
      const { deviceModel, appVersion } = await DeviceInfo.collect()
      const device = { platform: 1, type: 0, modelName: deviceModel, appVersion }
      await this.client.ask(path, { meetingRecordId, attachmentId: id, ...device })
    } catch (error) {
      Logger.error('FileRepository', `${path} error:`, error)
    }
  }
}

/** Where a file belongs. That decides which calls download it. */
export interface FileSource {
  /** All files of the document or text. */
  readonly attachments?: DetailFileAttach
  /** Whether the file belongs to a text that people read before it is their turn to sign. */
  readonly useLegacyDownload?: boolean
  /** Only for files of missions and meeting records. */
  readonly origin?: 'task' | 'meetingRecord'
}

const infoPaths = {
  digitalSign: 'file/v2.0/download-info',
  meetingRecord: 'file/v2.0/download-info-meeting-record',
  task: 'file/v2.0/download-info-mission',
} as const

function legacyQuestion(file: FileModel, { attachments }: FileSource, pdfPass: string | null) {
  const fileType = downloadKindOf(file, attachments)
  return { id: downloadIdOf(file, fileType), fileType, throwInvalidPass: true, pdfPass }
}

/** Returns an error for `refusalOf` if the service sent a refusal in place of a file. Otherwise null. */
function refusalIn(bytes: Uint8Array) {
  if (bytes[0] !== '{'.charCodeAt(0)) return null
  try {
    const { errorCode, message } = JSON.parse(new TextDecoder().decode(bytes))
    return new Error('error get', {
      cause: new ResponseCommon({ errorCode: errorCode || 'refused', message }),
    })
  } catch {
    return null
  }
}

/** A service may need minutes to prepare a large file. */
const large = <Options extends CallOptions>(options: Options) => ({ timeout: 300_000, ...options })
