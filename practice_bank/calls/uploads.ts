import type { Bank } from '../Bank'
import { type Call, type Calls, Refusal } from '../Call'

/** Stores the files of comments and forms, and people's pictures. */
export const uploadCalls: Calls = {
  'file/v1.0/upload-scan': keepFiles,
  'file/v1.0/upload-scan-v1': keepFiles,
  'file/v1.0/upload-v2': async (call: Call<FormData | null>) => {
    const kept = keepFiles(call)
    for (const { uploadedPath } of kept) await pictureAt(call, uploadedPath)
    return kept
  },

  /** From now on everybody sees the new picture. */
  'file/v1.0/save-avatar': async (call: Call<{ uploadedPath: string }>) => {
    avatarsOf(call.bank).set(call.person.id, await pictureAt(call, call.body.uploadedPath))
    return null
  },
}

/** A JPEG picture that this person has uploaded, as a data URI. */
async function pictureAt({ bank, person }: Call, path: string) {
  const file = path.startsWith(`/scan/${person.id}/`) ? uploadsOf(bank).get(path) : undefined
  const bytes = Buffer.from((await file?.arrayBuffer()) ?? new ArrayBuffer())
  if (bytes.subarray(0, 3).toString('hex') !== 'ffd8ff') throw new Refusal('400', 'Ảnh không hợp lệ', 400)
  return `data:image/jpeg;base64,${bytes.toString('base64')}`
}

/** The pictures that people have uploaded, by the person's id. */
export const avatarsOf = (bank: Bank) => bank.keep('avatars', () => new Map<number, string>())

/** Uploaded files, by path. */
export const uploadsOf = (bank: Bank) => bank.keep('uploads', () => new Map<string, File>())

function keepFiles({ bank, person, body }: Call<FormData | null>) {
  const files = body?.getAll('files').filter((part) => typeof part !== 'string') ?? []
  if (files.length === 0) throw new Refusal('400', 'Không có file nào được gửi lên', 400)
  if (files.some(({ size }) => size > 10_485_760)) {
    throw new Refusal('400', 'Dung lượng file không được vượt quá 10MB', 400)
  }
  const uploads = uploadsOf(bank)
  return files.map((file) => {
    const path = `/scan/${person.id}/${uploads.size + 1}/${file.name}`
    uploads.set(path, file)
    return {
      path,
      uploadedPath: path,
      storage: 'practice',
      fileName: file.name,
      fileEntryId: uploads.size,
      fileSize: file.size,
    }
  })
}
