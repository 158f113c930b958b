import { UserImageModel } from '../../src/services/files/UserImageModel'
import type { Call, Calls } from '../Call'
import { findPerson } from '../data/people'
import { portrait } from '../data/portrait'

export const fileCalls: Calls = {
  /** Who has no picture is left out. */
  'file/v1.0/find-profile-images': ({ body: { userIds } }: Call<{ userIds: number[] }>) =>
    userIds
      .filter((id) => findPerson(id)?.hasPicture)
      .map((userId) => new UserImageModel({ userId, imageData: portrait(userId) })),
}
