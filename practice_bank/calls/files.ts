import { type Call, type Calls, Reply } from '../Call'
import { stored } from '../data/files/contents'
import { findPerson } from '../data/people'
import { portrait } from '../data/portrait'
import {
  type AskedFile,
  type AskedPart,
  contentOfFile,
  findNamedFile,
  isSameFile,
  type NamedFile,
  openFile,
  readPart,
} from '../files'
import { avatarsOf } from './uploads'

export const fileCalls: Calls = {
  /** People without a picture are left out. */
  'file/v1.0/find-profile-images': ({ bank, body: { userIds } }: Call<{ userIds: number[] }>) =>
    userIds.flatMap((userId) => {
      const invented = findPerson(userId)?.hasPicture && portrait(userId)
      const imageData = avatarsOf(bank).get(userId) ?? invented
      return imageData ? { userId, imageData } : []
    }),

  'file/v2.0/download-info': tellParts,
  'file/v2.0/download-info-meeting-record': tellParts,
  'file/v2.0/download-info-mission': tellParts,
  'file/v2.0/download': sendPart,

  /** Used for texts that people open before it is their turn. The request names the file by `id` and `fileType`. */
  'file/v1.1/download-info': ({ bank, person, body: { id, fileType, pdfPass } }: Call<AskedByNumber>) => {
    const kind = kinds[fileType]
    const file = findNamedFile(
      bank,
      person,
      (each) => Boolean(kind?.in.includes(each.group)) && kind?.id(each) === id,
    )
    return openFile(bank, person, file, pdfPass)
  },
  'file/v1.1/download': sendPart,

  /** A picture to test the cache with. The query tells how many seconds the picture may be cached: `?max-age=60`. */
  'public/picture': ({ query, headers }: Call) => {
    const facts = { ETag: '"head-office-1"', 'Cache-Control': `max-age=${query.get('max-age') ?? 60}` }
    return headers['if-none-match'] === facts.ETag
      ? new Reply('', 304, facts)
      : new Reply(stored('photo.jpg'), 200, { ...facts, 'Content-Type': 'image/jpeg' })
  },

  /** Returns the whole file instead of parts. */
  'file/v1.0/opinion/download': async ({ bank, person, session, body: id }: Call<number>) => {
    const file = findNamedFile(bank, person, ({ filesCommentSignId }) => filesCommentSignId === id)
    return new Reply(session.encipherBytes((await contentOfFile(bank, file)).bytes))
  },
}

export const recordFileCalls: Calls = {
  'calendar/v1.0/administrative-council/history-download-file-meeting-record': () => null,
}

function tellParts({ bank, person, body }: Call<AskedFile>) {
  return openFile(bank, person, findNamedFile(bank, person, isSameFile(body)), body.passSecure)
}

function sendPart({ bank, person, session, body }: Call<AskedPart>) {
  return new Reply(session.encipherBytes(readPart(bank, person, body)))
}

interface AskedByNumber {
  readonly id: number
  readonly fileType: number
  readonly pdfPass: string | null
}

const kinds: Readonly<Record<number, Kind>> = {
  1: { in: ['attach', 'textOtherAttachment'], id: (file) => file.attachId },
  2: { in: ['attachmentDocument', 'mainAttachments'], id: (file) => file.attachmentId },
  3: { in: ['textAttachment', 'attachTemplates'], id: (file) => file.attachId || file.attachmentId },
  4: { in: ['files'], id: (file) => file.filesCommentSignId },
}

interface Kind {
  /** The keys under which replies contain files of this kind. */
  readonly in: readonly string[]
  id(file: NamedFile): number | null | undefined
}
