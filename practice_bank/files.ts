import { createHash, randomUUID } from 'node:crypto'
import type { Bank } from './Bank'
import { Refusal } from './Call'
import { uploadsOf } from './calls/uploads'
import { contentOf, type FileContent } from './data/files/contents'
import type { Person } from './data/Person'
import { documentsOf, mailboxOf } from './mailboxes'
import { textsOf } from './texts'

// The files of all documents, texts and comments. Replies contain only files that the person may read, so people may
// open every file from a reply. No file has to be registered: it is enough that a reply contains it with one of the
// `fileKeys`.

/** A file that a reply has named. `group` is the key under which the reply contained the file. */
export interface NamedFile {
  readonly group: string
  readonly name: string
  readonly path?: string
  readonly documentId?: number
  readonly textId?: number
  readonly attachId?: number | null
  readonly attachmentId?: number | null
  readonly filesCommentSignId?: number | null
}

/** Remembers every file that the reply names to this person. */
export function noteFiles(bank: Bank, person: Person, reply: unknown, group = '') {
  if (typeof reply !== 'object' || reply === null || reply instanceof Uint8Array) return
  const keys = fileKeys.find(({ name, ids }) => name in reply && ids.some((id) => id in reply))
  if (keys) {
    const values = reply as Record<string, string>
    const file: NamedFile = { ...reply, group, name: values[keys.name] ?? '', path: values[keys.path] }
    namedTo(bank, person).set(JSON.stringify([group, file.path, file.name, ...idsOf(file)]), file)
  }
  for (const [key, value] of Object.entries(reply)) {
    noteFiles(bank, person, value, Array.isArray(reply) ? group : key)
  }
}

/**
 * Refuses a request with a file that the person has neither uploaded nor found in a reply. Otherwise people could open
 * any file by putting its path into a comment.
 */
export function refuseOthersFiles(bank: Bank, person: Person, body: unknown) {
  if (typeof body !== 'object' || body === null) return
  for (const [key, value] of Object.entries(body)) {
    if (pathKeys.has(key) && isFilePath(value) && !hasFile(bank, person, value)) {
      throw new Refusal('404', 'Không tìm thấy tệp đính kèm')
    }
    refuseOthersFiles(bank, person, value)
  }
}

const pathKeys = new Set(['path', 'filePath', 'uploadedPath'])

/** Units have paths, too, which contain only numbers. */
const isFilePath = (value: unknown): value is string => typeof value === 'string' && /[^\d/]/.test(value)

const hasFile = (bank: Bank, person: Person, path: string) =>
  (path.startsWith(`/scan/${person.id}/`) && uploadsOf(bank).has(path)) ||
  filesFor(bank, person).some((file) => file.path === path)

const namedTo = (bank: Bank, person: Person) =>
  bank.keep(`files named to ${person.id}`, () => new Map<string, NamedFile>())

/** An object is a file if it has a name under one of these keys, and one of the `ids`. */
const fileKeys = [
  // Files of documents, texts and comments.
  { name: 'name', path: 'path', ids: ['attachId', 'attachmentId', 'filesCommentSignId'] },
  // Files of missions.
  { name: 'fileName', path: 'filePath', ids: ['fileAttachmentId'] },
  // Files of the council's meeting records.
  { name: 'nameOrigin', path: 'filePath', ids: ['meetingRecordId'] },
] as const

const idsOf = ({ attachId, attachmentId, filesCommentSignId }: Partial<NamedFile>) => [
  attachId ?? 0,
  attachmentId ?? 0,
  filesCommentSignId ?? 0,
]

export function findNamedFile(bank: Bank, person: Person, fits: (file: NamedFile) => boolean) {
  const file = filesFor(bank, person).find(fits)
  if (!file) throw new Refusal('404', 'Không tìm thấy tệp')
  return file
}

/** Returns the files named to the person, unless their document or text is gone. */
const filesFor = (bank: Bank, person: Person) =>
  [...namedTo(bank, person).values()].filter(
    ({ documentId, textId }) =>
      (!documentId || documentsOf(bank).some(({ id }) => id === documentId)) &&
      (!textId || textsOf(bank).some(({ id, isWithdrawn }) => id === textId && !isWithdrawn)),
  )

/** A file that the application wants to open. */
export interface AskedFile extends NamedFile {
  readonly passSecure: string | null
}

export const isSameFile = (asked: AskedFile) => (file: NamedFile) =>
  file.name === asked.name && (file.path ?? '') === asked.path && `${idsOf(file)}` === `${idsOf(asked)}`

/**
 * Returns the list of the file's parts, with their digests. If the file belongs to a received document, the document
 * counts as read.
 */
export async function openFile(bank: Bank, person: Person, file: NamedFile, password?: string | null) {
  const content = await contentOfFile(bank, file)
  if (content.password && content.password !== password) {
    throw new Refusal('4006', 'Tệp được bảo vệ bằng mật khẩu')
  }
  for (const delivery of mailboxOf(bank, person)) {
    if (delivery.document.id === file.documentId) delivery.readAt ??= bank.now()
  }
  const parts = partsOf(content)
  const fileEntryId = randomUUID()
  entriesOf(bank).set(fileEntryId, { person, parts, content })
  return {
    fileEntryId,
    parts: parts.map((_, index) => index + 1),
    md5Checksum: md5(content.bytes),
    partsMd5Checksum: Object.fromEntries(parts.map((part, index) => [index + 1, md5(part)])),
  }
}

/** Returns one part, but only to the person who has opened the file. */
export function readPart(bank: Bank, person: Person, { fileEntryId, part }: AskedPart) {
  const entry = entriesOf(bank).get(fileEntryId)
  const bytes = entry?.parts[part - 1]
  if (!entry || !bytes || entry.person !== person) throw new Refusal('404', 'Không tìm thấy tệp', 400)
  const damaged = bank.keep('damaged files', () => new Set<string>())
  const mark = `${person.id} ${md5(entry.content.bytes)}`
  if (!entry.content.isDamagedAtFirst || part !== 2 || damaged.has(mark)) return bytes
  damaged.add(mark)
  return Buffer.from(bytes).fill(0, 0, 1)
}

export interface AskedPart {
  readonly fileEntryId: string
  readonly part: number
}

/** Returns what was uploaded, or invented content for all other files. */
export async function contentOfFile(bank: Bank, file: NamedFile): Promise<FileContent> {
  const { name, path = '', documentId, textId } = file
  const uploaded = uploadsOf(bank).get(path)
  if (uploaded) return { bytes: Buffer.from(await uploaded.arrayBuffer()) }
  return contentOf(name, documentId ? `Văn bản số ${documentId}` : `Văn bản trình ký số ${textId ?? ''}`)
}

const entriesOf = (bank: Bank) =>
  bank.keep(
    'file entries',
    () => new Map<string, { person: Person; parts: readonly Buffer[]; content: FileContent }>(),
  )

function partsOf({ bytes, parts = 1 }: FileContent) {
  const size = Math.ceil(bytes.length / parts)
  return Array.from({ length: parts }, (_, index) => bytes.subarray(index * size, (index + 1) * size))
}

const md5 = (bytes: Buffer) => createHash('md5').update(bytes).digest('hex').toUpperCase()
