import { expect, test, vi } from 'vitest'
import { PageRequest } from '../src/models/paging'
import { DocumentBodyParams } from '../src/services/documents/DocumentBodyParams'
import type { DocumentListItem } from '../src/services/documents/DocumentListItem'
import { DocumentRepository } from '../src/services/documents/DocumentRepository'
import { FolderDocumentFilter } from '../src/services/documents/FolderDocumentFilter'
import { documentList } from '../src/shared/documents/DocumentListController'
import { startTestBank } from './testBank'

vi.useFakeTimers({ toFake: ['Date'], now: new Date('2024-03-05T09:00') })
const bank = startTestBank()

const search = (body: Partial<DocumentBodyParams>, page = 0) =>
  new DocumentRepository().searchDocuments(
    new PageRequest({ page }),
    new DocumentBodyParams({
      statusDocument: [1],
      statusProcessing: [-1],
      fromDate: '2023-12-08',
      toDate: '2024-03-06',
      ...body,
    }),
  )

test('every filter narrows the list, even if its value is 0', async () => {
  await bank.signIn('anna.b')
  const { total = 0, rows } = await search({})
  expect(total).toBeGreaterThan(400)
  const [newest] = rows
  const filters: Partial<DocumentBodyParams>[] = [
    { keyword: newest?.signer.toUpperCase() },
    { statusProcessing: [0] },
    { fromDate: '2024-02-01' },
    { status: 0 },
    { areaId: 2 },
    { signer: newest?.signer ?? '' },
    { orgPublic: newest?.officeSender ?? '' },
    { arrive: 0 },
    { autoKeyword: 0 },
  ]
  for (const filter of filters) {
    const found = (await search(filter)).total ?? 0
    expect(found, JSON.stringify(filter)).toBeGreaterThan(0)
    expect(found, JSON.stringify(filter)).toBeLessThan(total)
  }
  expect((await search({ status: -1 })).total).toBe(total)
})

test('the groups hold 60, 20 and no documents', async () => {
  await bank.signIn('hung.dinh')
  const totalOf = async (groupDocumentId: number) =>
    (await search({ statusDocument: [5], groupDocumentId })).total
  expect(await Promise.all([501, 502, 503].map(totalOf))).toEqual([60, 20, 0])
})

test("if a document was received twice, moving one copy doesn't count for the other", async () => {
  await bank.signIn('quan.trinh')
  const [first, second] = (await search({ keyword: '5053' })).rows as [DocumentListItem, DocumentListItem]
  const path = 'document/v1.0/send-to-folder'
  await bank.loseAnswer(path)
  expect(await documentList().moveToFolder(first, 6)).toBe(true)
  // This time the bank doesn't carry out the call.
  await bank.replies({ path, isLost: true })
  expect(await documentList().moveToFolder(second, 6)).toBe(false)
  expect(await documentList().moveToFolder(second, 6)).toBe(true)
})

test('only its owner can move a document to another folder', async () => {
  await bank.signIn('anna.b')
  const [document] = (await search({})).rows
  const id = document?.documentInStaffId ?? 0
  const holds = async (tab: number) =>
    (await search({ statusDocument: [tab], keyword: `${document?.documentId}` })).rows.length
  await new DocumentRepository().sendToFolder(6, [id])
  expect([await holds(1), await holds(6)]).toEqual([0, 1])

  await bank.signIn('hung.dinh')
  await expect(new DocumentRepository().sendToFolder(1, [id])).rejects.toThrow('error')
})

test('a refused search fails, but a refused folder counts as empty', async () => {
  await bank.signIn('anna.b')
  const documents = new DocumentRepository()
  const open = (folder: number) =>
    documents.getFolderDocuments(
      new PageRequest(),
      new FolderDocumentFilter({
        documentFolderId: folder,
        type: folder,
        fromDate: '2023-12-06',
        toDate: '2024-03-05',
      }),
    )
  expect((await open(1)).rows[0]).toMatchObject({ userSendFullName: expect.stringMatching(/./) })
  expect((await open(2)).total).toBeGreaterThan(20)

  const reply = { errorCode: '500', message: 'Lỗi hệ thống', data: null }
  for (const status of [200, 400]) {
    await bank.replies({ path: 'document/v1.0/web/folder', status, reply })
    expect(await open(1)).toEqual({ rows: [], total: 0 })
  }
  await bank.replies({ path: 'document/v1.0/web/folder', status: 500, reply })
  await expect(open(1)).rejects.toThrow()
  await bank.replies({ path: 'document/v1.0/search', reply })
  await expect(search({})).rejects.toThrow()
})
