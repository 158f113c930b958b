import { ApiClient, type UploadOptions } from '../../network/ApiClient'
import { registry } from '../../state/ServiceRegistry'
import { CommentFile } from './CommentFile'

export class ScanUploadRepository {
  constructor(private readonly client = registry.get(ApiClient)) {}

  /** Uploads files for comments. */
  uploadScan(files: readonly File[], options?: UploadOptions) {
    return this.#upload('file/v1.0/upload-scan', files, options)
  }

  /** Uploads files for missions. */
  uploadScanSecure(files: readonly File[], options?: UploadOptions) {
    return this.#upload('file/v1.0/upload-scan-v1', files, options)
  }

  async #upload(path: string, files: readonly File[], options?: UploadOptions) {
    return CommentFile.listFromJson(await this.client.uploadFiles(path, files, options))
  }
}
