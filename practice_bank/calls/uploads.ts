import type { Bank } from '../Bank'
import { type Call, type Calls, Refusal } from '../Call'

/** Takes the files of comments and forms. */
export const uploadCalls: Calls = {
  'file/v1.0/upload-scan': keepFiles,
  'file/v1.0/upload-scan-v1': keepFiles,
}

/** What was uploaded, by its path. */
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
