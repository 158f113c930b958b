import { int, record, text } from '../../models/record'

export class UserImageModel extends record(
  'UserImageModel',
  {
    userId: int(),
    /** A data URI. */
    imageData: text(),
  },
  { prints: ['userId', 'imageData'] },
) {}
