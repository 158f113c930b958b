import { ApiClient } from '../../network/ApiClient'
import { Logger } from '../../platform/Logger'
import { registry } from '../../state/ServiceRegistry'
import { UserImageModel } from './UserImageModel'

export class FileRepository {
  constructor(private readonly client = registry.get(ApiClient)) {}

  /** The pictures of these people, as far as they have any. Without an answer there are none. */
  async findProfileImages(userIds: readonly number[]): Promise<readonly UserImageModel[]> {
    try {
      return UserImageModel.listFromJson(await this.client.ask('file/v1.0/find-profile-images', { userIds }))
    } catch (error) {
      Logger.error('FileRepository', 'file/v1.0/find-profile-images error:', error)
      return []
    }
  }
}
