import { expect, test } from 'vitest'
import { PageRequest } from '../src/models/paging'
import { DocumentBodyParams } from '../src/services/documents/DocumentBodyParams'
import { DocumentRepository } from '../src/services/documents/DocumentRepository'
import { startTestBank } from './testBank'

const bank = startTestBank()
const opened = (documentId: number, staffIdVof2 = 0) => ({ documentId, staffIdVof2, reportId: null })

test('only its author and its receivers can open a document', async () => {
  const documents = new DocumentRepository()
  await bank.signIn('thuy.vu')
  expect(await documents.getDetailInfo(opened(5002, 1002))).toMatchObject({ documentId: 5002, stypeId: 2 })
  await expect(documents.getDetailInfo(opened(5011))).rejects.toThrow()
  await expect(documents.getDetailInfo(opened(5002, 1003))).rejects.toThrow()
  await bank.signIn('tung.mac')
  expect((await documents.getDetailInfo(opened(5002))).documentId).toBe(5002)
  await bank.signIn('yen.chu')
  for (const ask of [
    documents.getDetailInfo(opened(5002)),
    documents.getDetailFiles(opened(5002)),
    documents.getTransferringGroups(5002),
    documents.getForwarders(new PageRequest(), opened(5002)),
  ]) {
    await expect(ask).rejects.toThrow('error get')
  }
})

test('a base document can only be opened through a document that refers to it', async () => {
  const documents = new DocumentRepository()
  await bank.signIn('thuy.vu')
  const bases = await documents.getAttachedDocuments(5001)
  expect(bases.map(({ documentEntity }) => documentEntity.documentId)).toEqual([5031, 5032, 5033])
  const through = (referringDocumentId: number) =>
    documents.getDetailInfoRef({ documentId: 5031, referringDocumentId })
  expect((await through(5001)).documentId).toBe(5031)
  await expect(through(5002)).rejects.toThrow()
  await expect(documents.getDetailInfo(opened(5031))).rejects.toThrow()
  await bank.signIn('yen.chu')
  await expect(through(5001)).rejects.toThrow()
})

test('the detail of a document agrees with its row, and contains no hidden comment', async () => {
  await bank.signIn('thuy.vu')
  const documents = new DocumentRepository()
  const received = new DocumentBodyParams({
    statusDocument: [1],
    statusProcessing: [-1],
    fromDate: '2024-02-01',
    toDate: '2024-03-06',
  })
  const { rows } = await documents.searchDocuments(new PageRequest(), received)
  for (const row of rows) {
    const { title, code, signer, isImportantAll } = await documents.getDetailInfo(opened(row.documentId))
    // If the signer is unknown, the detail has "N/A", and the row has "".
    expect(row).toMatchObject({ title, code, signer: signer.replace('N/A', ''), isImportantAll })
  }
  const { approvalSign } = await documents.getDetailComments(opened(5001, 1002))
  expect(approvalSign.filter(({ hasCommentHidden }) => hasCommentHidden)).toMatchObject([{ textComment: '' }])
})
