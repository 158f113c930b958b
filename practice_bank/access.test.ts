import { expect, test, vi } from 'vitest'
import { ApiClient } from '../src/network/ApiClient'
import { refusalOf } from '../src/network/refusalOf'
import { request } from '../src/network/request'
import { DocumentRepository } from '../src/services/documents/DocumentRepository'
import type { FileModel } from '../src/services/files/FileModel'
import { FileRepository } from '../src/services/files/FileRepository'
import { ScanUploadRepository } from '../src/services/files/ScanUploadRepository'
import { SigningRepository } from '../src/services/sign/SigningRepository'
import { TextActionRepository } from '../src/services/sign/TextActionRepository'
import { startTestBank } from './testBank'

const bank = startTestBank()
type Path = Parameters<ApiClient['ask']>[0]
const ask = (path: Path, body: unknown) => new ApiClient().ask(path, body)
const codeOf = (call: Promise<unknown>) =>
  call.then(
    () => 'done',
    (error) => refusalOf(error)?.code ?? error.reply?.status,
  )

test("nobody gets another person's file by naming its path", async () => {
  await bank.signIn('anna.b')
  const upload = () => new ScanUploadRepository().uploadScan([new File(['secret'], 'Lương.pdf')])
  const [theirs] = await upload()
  await bank.signIn('phuong.do')
  const [own] = await upload()
  const sent = { comment: '', opinionContent: 'Xem', advisorIds: [1001], autoReview: false }
  const calls = [
    ['text/v1.0/ask-opinion', { ...sent, textId: 9011 }, 'files'],
    ['sign/v1.0/reject', { textId: 9011, comment: 'Sai' }, 'files'],
    ['sign/v1.0/update-comment', { processId: 1, comment: '' }, 'filesCommentSignDTOS'],
    ['sign/v1.0/transfer-user-sign', { ...sent, textId: 9011, userInfos: [{ staffId: 1001 }] }, 'files'],
  ] as const
  for (const [path, body, key] of calls) {
    expect([path, await codeOf(ask(path, { ...body, [key]: [theirs] }))]).toEqual([path, '404'])
  }
  // A path to which nobody has uploaded a file yet is refused, too.
  const coming = own?.with({ path: own.path?.replace('/2/', '/3/') })
  expect(await codeOf(ask('text/v1.0/ask-opinion', { ...sent, textId: 9011, files: [coming] }))).toBe('404')
  expect(await codeOf(ask('text/v1.0/ask-opinion', { ...sent, textId: 9011, files: [own] }))).toBe('done')
})

test('deleting a document also deletes its files, but no other document', async () => {
  await bank.signIn('anna.b')
  const documents = new DocumentRepository()
  const opened = (documentId: number) => ({ documentId, staffIdVof2: 0, reportId: null })
  const { attach } = await documents.getDetailFiles(opened(5011))
  const fetchInfo = (file: FileModel) => new FileRepository().getDownloadInfo(file, {}, null, {})
  await fetchInfo(attach)
  const idsOf = async () => {
    const days = { fromDate: '2020-01-01', toDate: '2024-12-31' }
    const search = { documentFolderId: 0, keyword: '', ...days }
    const { totalElements } = (await ask('document/v1.0/web/folder', search)) as { totalElements: number }
    return totalElements
  }
  const before = await idsOf()
  await documents.deleteDocuments([5011, 5011])
  expect(await idsOf()).toBe(before - 1)
  expect(await codeOf(fetchInfo(attach))).toBe('404')
})

test('a text that is named twice is signed once', async () => {
  await bank.signIn('phuong.do')
  const signature = { signType: 3, comment: '', textIds: [9011, 9011] }
  expect(await new SigningRepository().approveMultipleSign(signature)).toMatchObject({ errorCode: '000' })
})

const long = 'x'.repeat(4001)
test.each<[string, () => Promise<unknown>]>([
  ['a reason', () => new SigningRepository().reject({ textId: 9011, comment: long, files: [] })],
  [
    'a question',
    () =>
      new TextActionRepository().askOpinion({
        ...{ textId: 9011, opinionContent: long, advisorIds: [1001] },
        ...{ autoReview: false, files: [] },
      }),
  ],
])('%s is refused when it is longer than its form allows', async (_, call) => {
  await bank.signIn('phuong.do')
  expect(await codeOf(call())).toBe('400')
})

test("a path that is no call finds nothing, and replies don't tell about internal errors", async () => {
  await bank.signIn('anna.b')
  expect((await request(`${bank.origin}/sign/constructor`, {})).status).toBe(404)
  const told = vi.spyOn(console, 'error').mockReturnValue()
  await expect(ask('document/v1.0/search', 'nothing')).rejects.toMatchObject({
    reply: { status: 500, text: expect.not.stringContaining('Error') },
  })
  expect(told).toHaveBeenCalledOnce()
})
