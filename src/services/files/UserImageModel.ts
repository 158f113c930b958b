import { int, record, text } from '../../models/record'

/** A picture of a person's profile. */
export class UserImageModel extends record(
  'UserImageModel',
  {
    userId: int(),
    /** A data URI. */
    imageData: text(),
  },
  { prints: ['userId', 'imageData'] },
) {}
