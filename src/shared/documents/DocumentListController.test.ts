import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import type { PageRequest } from '../../models/paging'
import { SysOrganization } from '../../models/UserInfo'
import { ApiClient } from '../../network/ApiClient'
import { ResponseCommon } from '../../network/envelopes'
import type { DocumentBodyParams } from '../../services/documents/DocumentBodyParams'
import { dateRangeFault } from '../../services/documents/DocumentFilterValues'
import { DocumentListItem } from '../../services/documents/DocumentListItem'
import { DocumentRepository } from '../../services/documents/DocumentRepository'
import { DocumentStatusFilter } from '../../services/documents/DocumentStatusFilter'
import { statusFilters } from '../../services/documents/filterCatalogs'
import { StaffContact } from '../../services/people/StaffContact'
import { registry } from '../../state/ServiceRegistry'
import { SessionStore } from '../../state/Session'
import { toasts } from '../../ui_kit/toasts/toasts'
import { DocumentListController, listKey } from './DocumentListController'

const catalog = DocumentStatusFilter.fromJson({
  statusDocument: [
    { typeId: 1, isDefault: true },
    { typeId: 2 },
    { typeId: 5, groupDocument: [{ sysCatId: 501 }, { sysCatId: 502 }] },
    { typeId: 6 },
    { typeId: 7 },
  ],
  statusProcessing: [{ statusId: -1 }, { statusId: 0, isDefault: true }, { statusId: 1 }],
  statusProcessingEnums: [],
})

/** Holds 45 documents on each tab and in each group. */
class Service {
  readonly asked: { page: number; body: DocumentBodyParams }[] = []
  getStatusFilters = vi.spyOn(DocumentRepository.prototype, 'getStatusFilters')
  sendToFolder = vi.fn(async () => {})
  total = 45

  searchDocuments = async ({ page, size }: PageRequest, body: DocumentBodyParams) => {
    this.asked.push({ page, body })
    const first = (body.statusDocument[0] ?? 0) * 1000 + (body.groupDocumentId ?? 0) * 100_000
    const all = Array.from({ length: this.total }, (_, index) => first + index + 1)
    const rows = all.slice(page * size, (page + 1) * size).map((id) => {
      return new DocumentListItem({ documentId: id, documentInStaffId: id })
    })
    return { rows, total: all.length }
  }

  get lastBody() {
    return this.asked.at(-1)?.body.toJson()
  }
}

let service: Service
let list: DocumentListController
registry.singleton(ApiClient, { ask: async () => ({}) } as unknown as ApiClient)

beforeEach(async () => {
  vi.useFakeTimers({ toFake: ['Date'], now: new Date(2026, 2, 10, 0, 30) })
  service = new Service()
  service.getStatusFilters.mockReset().mockResolvedValue(catalog)
  SessionStore.begin()
  list = new DocumentListController(service as unknown as DocumentRepository)
})
afterEach(() => void vi.useRealTimers())

const row = (documentInStaffId: number) => new DocumentListItem({ documentInStaffId })
const ids = () => list.documents.state.rows.map(({ documentInStaffId }) => documentInStaffId)

test('the first search is for all documents of the default days, with all keys in the right order', async () => {
  await Promise.all([list.listOpened(), list.listOpened()])
  expect(service.asked).toHaveLength(1)
  expect(JSON.stringify(service.lastBody)).toBe(
    '{"keyword":"","statusDocument":[1],"statusProcessing":[-1],"fromDate":"2025-12-12","toDate":"2026-03-11",' +
      '"id":null,"groupDocumentId":null,"senderId":null,"status":null,"areaId":null,"priorityId":null,' +
      '"securityTypeId":null,"typeId":null,"signer":null,"orgPublic":null,"arrive":null,' +
      '"opinionPromulgate":null,"markDocument":null,"typeTransfer":null,"unitId":null,"organGroup":null,' +
      '"documentGroups":null,"statusDocumentWeb":null,"autoKeyword":null,"documentReassigned":null}',
  )
  expect(list.state.isDefaultFilter).toBe(true)
})

test('the list from the sign-in reloads when people open it more than a minute later', async () => {
  await list.listOpened()
  await list.listOpened()
  expect(service.asked).toHaveLength(1)
  vi.setSystemTime(Date.now() + 61_000)
  await list.listOpened()
  expect(service.asked).toHaveLength(2)
})

test('tabs that could not be loaded at the sign-in are loaded later', async () => {
  service.getStatusFilters.mockRejectedValueOnce(new Error('error get'))
  await list.listOpened()
  expect(list.documents.state.status).toBe('failed')
  expect(service.asked).toHaveLength(0)

  await list.documentDeleted(1001)
  await list.tabSelected(2)
  expect(service.getStatusFilters).toHaveBeenCalledTimes(2)
})

test('a tab keeps its rows and continues with the next page, unless the search has changed', async () => {
  await statusFilters().show()
  await list.tabSelected(5)
  expect(list.state.groupId).toBe(501)
  await list.documents.loadMore()
  await list.tabSelected(1)
  const requests = service.asked.length
  await list.tabSelected(5)
  expect(service.asked).toHaveLength(requests)
  expect(ids()).toHaveLength(40)
  await list.documents.loadMore()
  expect(service.asked.at(-1)).toMatchObject({ page: 2, body: { groupDocumentId: 501 } })

  await list.search.requested({ keyword: 'tín dụng' })
  await list.tabSelected(1)
  expect(service.lastBody).toMatchObject({ statusDocument: [1], keyword: 'tín dụng' })
})

test('a filter is sent only for the tabs that have it', async () => {
  await list.tabSelected(7)
  await list.search.requested({ filter: { autoKeyword: 0, opinionGiven: 2, processStatusId: 1 } })
  expect(list.state.isDefaultFilter).toBe(false)
  const sentOn = async (tab: number) => {
    await list.tabSelected(tab)
    const { autoKeyword, opinionPromulgate, status } = service.lastBody ?? {}
    return { autoKeyword, opinionPromulgate, status }
  }
  expect(await sentOn(7)).toEqual({ autoKeyword: 0, opinionPromulgate: null, status: 1 })
  expect(await sentOn(2)).toEqual({ autoKeyword: null, opinionPromulgate: 2, status: null })
  expect(await sentOn(6)).toEqual({ autoKeyword: null, opinionPromulgate: null, status: 1 })
})

test.each([
  [{ senderId: 1005 }, { sender: new StaffContact({ staffId: 1005 }) }],
  [{ signer: 'Đinh Quang Hùng' }, { signer: new StaffContact({ fullName: 'Đinh Quang Hùng' }) }],
  [{ orgPublic: 'Khối CNTT' }, { releasingUnit: new SysOrganization({ name: 'Khối CNTT' }) }],
  [
    { statusProcessing: [0], status: 1 },
    { readStatusId: 0, processStatusId: 1 },
  ],
  [
    { securityTypeId: 1, typeId: 2, arrive: 0 },
    { securityId: 1, documentFormId: 2, documentKind: 0 },
  ],
  [
    { markDocument: 1, unitId: 201 },
    { importance: 1, unitReceiver: 201 },
  ],
  [
    { organGroup: 1, documentGroups: 2 },
    { organGroupId: 1, textGroupId: 2 },
  ],
])('the service gets %j', async (sent, filter) => {
  await list.tabSelected(7)
  await list.search.requested({ filter })
  expect(service.lastBody).toMatchObject(sent)
})

test.each([
  [new Date(2024, 0, 1), new Date(2024, 11, 30), null],
  [new Date(2024, 0, 1), new Date(2024, 11, 31), 'max_time_search_document'],
  [new Date(2024, 0, 2), new Date(2024, 0, 1), 'time_search_document_invalid'],
])('the days from %s to %s: %s', (fromDate, toDate, fault) => {
  expect(dateRangeFault({ fromDate, toDate })).toBe(fault)
})

test('another screen opens a tab without the former filter', async () => {
  await list.search.requested({ keyword: 'tín dụng' })
  await list.search.requested({ keyword: 'nhân sự', filter: { areaId: 3 } })
  await list.presetRequested({ documentTypeId: 3, readStatusId: -1 })
  expect(service.lastBody).toMatchObject({
    statusDocument: [3],
    statusProcessing: [-1],
    keyword: '',
    areaId: null,
  })
  await list.presetRequested({ documentTypeId: 1, readStatusId: 1 })
  expect(service.lastBody).toMatchObject({ statusDocument: [1], statusProcessing: [1] })
  expect(list.state.isCounted).toBe(false)
})

test('every search uses the text in the search field', async () => {
  list.search.keywordTyped('tín')
  await list.tabSelected(2)
  expect(service.lastBody).toMatchObject({ keyword: 'tín' })
  await list.search.requested({ filter: { areaId: 3 } })
  expect(service.lastBody).toMatchObject({ keyword: 'tín', areaId: 3 })
  await list.search.requested({ keyword: '' })
  expect(list.search.state.typedKeyword).toBe('')
})

test('a moved document leaves its list once, and its new tab reloads', async () => {
  const told = vi.spyOn(toasts, 'show')
  service.total = 3
  await list.tabSelected(6)
  await list.tabSelected(1)
  list.documents.select(list.documents.state.rows[2] as DocumentListItem)
  await Promise.all([list.moveToFolder(row(1003), 6), list.moveToFolder(row(1003), 6)])
  expect(service.sendToFolder).toHaveBeenCalledExactlyOnceWith(6, [1003])
  expect(ids()).toEqual([1001, 1002])
  expect(list.documents.state).toMatchObject({ total: 2, selected: { documentInStaffId: 1002 } })
  expect(told).toHaveBeenCalledOnce()

  const requests = service.asked.length
  await list.tabSelected(6)
  expect(service.asked).toHaveLength(requests + 1)

  const reply = new ResponseCommon({ errorCode: '403', message: 'Không thuộc quyền của bạn' })
  service.sendToFolder.mockRejectedValueOnce(new Error('error', { cause: reply }))
  expect(await list.moveToFolder(row(6001), 1)).toBe(false)
  expect(ids()).toEqual([6001, 6002, 6003])
  expect(told).toHaveBeenLastCalledWith({ look: 'error', message: reply.message }, undefined)
})

test('after a move with an unclear outcome every tab reloads', async () => {
  await list.tabSelected(6)
  await list.tabSelected(1)
  const requests = service.asked.length
  service.sendToFolder.mockRejectedValueOnce(new Error('No answer'))
  expect(await list.moveToFolder(row(1003), 6)).toBe(false)
  expect(ids()).toContain(1003)
  await list.tabSelected(6)
  expect(service.asked).toHaveLength(requests + 1)
})

test('the number of received documents stays correct while another tab is shown', async () => {
  await list.tabSelected(1)
  await list.tabSelected(5)
  service.total = 46
  expect(await list.moveToFolder(row(6001), 1)).toBe(true)
  await vi.waitFor(() => expect(list.documents.state.totals.get(listKey(1, null))).toBe(46))
  expect(list.state).toMatchObject({ documentTypeId: 5, groupId: 501 })
})

test('a deleted document is gone from every tab', async () => {
  await list.tabSelected(1)
  await list.tabSelected(2)
  const requests = service.asked.length
  list.documents.watched()
  list.documentDeleted(2001)
  expect(ids()[0]).toBe(2002)
  await list.tabSelected(1)
  // One of the three new requests loads the number for the tab bar.
  expect(service.asked).toHaveLength(requests + 3)
})

test('a late answer to "skip" does not remove the document from its new tab', async () => {
  await list.tabSelected(1)
  let answer = () => {}
  service.sendToFolder.mockReturnValueOnce(new Promise<void>((resolve) => (answer = resolve)))
  const moved = list.moveToFolder(row(6001), 6)
  await list.tabSelected(6)
  answer()
  expect(await moved).toBe(true)
  expect(ids()).toContain(6001)
})

test('a document that was read no longer counts as unread, but stays in the list', async () => {
  await list.presetRequested({ documentTypeId: 1, readStatusId: 0 })
  list.documentRead(1001)
  expect(list.documents.state).toMatchObject({ total: 44, rows: { 0: { confirmTime: 'NA' } } })
})

test('a mark that is set elsewhere appears in every list that has the document', async () => {
  await list.tabSelected(1)
  await list.tabSelected(2)
  list.documentRead(1001)
  list.importanceChanged(1001, true)
  await list.tabSelected(1)
  expect(list.documents.state.rows[0]).toMatchObject({ confirmTime: 'NA', isImportantAll: 1 })
})
