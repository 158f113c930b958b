import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import type { PageRequest } from '../../models/paging'
import type { DocumentRepository } from '../../services/documents/DocumentRepository'
import type { FolderDocumentFilter } from '../../services/documents/FolderDocumentFilter'
import { ReceivedDocument } from '../../services/documents/ReceivedDocument'
import { DocumentPickerController } from './DocumentPickerController'

const documentOf = (documentId: number) => new ReceivedDocument({ documentId })
const chosenIds = () => [...picker.chosen.state.ids]

const getFolderDocuments = vi.fn(async (_: PageRequest, { type }: FolderDocumentFilter) => ({
  rows: [documentOf(type), documentOf(10 + type)],
}))
/** The folders that were loaded since the last call, each with its keyword. */
const asked = () =>
  getFolderDocuments.mock.calls.splice(0).map(([, { type, keyword }]) => `${type} ${keyword}`.trim())

let picker: DocumentPickerController

beforeEach(async () => {
  vi.useFakeTimers({ now: new Date(2026, 2, 10, 6, 30) })
  picker = new DocumentPickerController([documentOf(1)], {
    getFolderDocuments,
  } as unknown as DocumentRepository)
  picker.pickerStarted()
  await vi.runAllTimersAsync()
})
afterEach(() => {
  getFolderDocuments.mockClear()
  vi.useRealTimers()
})

test('both folders open with the days of the last three months', () => {
  const days = '"fromDate":"2025-12-11","toDate":"2026-03-10"'
  const bounds =
    '"receivedDateFrom":"2025-12-11T00:00:00.000000000","receivedDateTo":"2026-03-11T00:00:00.000000000"'
  expect(getFolderDocuments.mock.calls.map(([, filter]) => JSON.stringify(filter))).toEqual(
    [1, 2].map(
      (type) =>
        `{"keyword":"",${days},"documentFolderId":${type},"type":${type},"senderId":null,"isUnread":0,` +
        `"isProcess":null,${bounds}}`,
    ),
  )
})

test('a folder reloads only if the search has changed', async () => {
  asked()
  const searched = async (event: () => unknown) => {
    void event()
    await vi.runAllTimersAsync()
    return asked()
  }
  expect(await searched(() => picker.tabSelected(1))).toEqual([])
  expect(await searched(() => picker.search.keywordTyped('thuế'))).toEqual([])
  expect(await searched(() => picker.search.requested())).toEqual(['2 thuế'])
  expect(await searched(() => picker.tabSelected(0))).toEqual(['1 thuế'])
  expect(await searched(() => picker.tabSelected(1))).toEqual([])
  expect(await searched(() => picker.search.requested({ keyword: '' }))).toEqual(['2'])
})

test('both folders share one selection', () => {
  picker.documentTapped(documentOf(2))
  expect(chosenIds()).toEqual([1, 2])
  expect(picker.chosen.state.rows[1]?.isSelect).toBe(true)
  picker.documentTapped(documentOf(1))
  expect(chosenIds()).toEqual([2])
})
