import { expect, test } from 'vitest'
import { ChosenGroup } from '../src/features/transfer/Recipients'
import { TransferController } from '../src/features/transfer/TransferController'
import { PageRequest } from '../src/models/paging'
import { SysOrganization } from '../src/models/UserInfo'
import { refusalOf } from '../src/network/refusalOf'
import { DocumentBodyParams } from '../src/services/documents/DocumentBodyParams'
import { GroupSearchRequest } from '../src/services/documents/DocumentGroup'
import { DocumentRepository } from '../src/services/documents/DocumentRepository'
import { TransferRepository } from '../src/services/documents/TransferRepository'
import {
  GroupExclusion,
  TransferIndividual,
  TransferRequest,
  TransferUnit,
} from '../src/services/documents/TransferRequest'
import { startTestBank } from './testBank'

const bank = startTestBank()

const to = (documentId: number, people: readonly number[], others: object = {}) =>
  new TransferRequest({
    content: 'Xem giúp',
    documentId,
    forceSubmit: true,
    individuals: people.map((employeeId) => new TransferIndividual({ employeeId })),
    organizations: [],
    excludes: [],
    ...others,
  })

const unit = (sysOrgId: number, ...employeeIds: number[]) => new TransferUnit({ sysOrgId, employeeIds })
const group = (groupId: number, ...memberExcludes: number[]) =>
  new GroupExclusion({ groupId, documentGroupType: 1, documentGroupScope: 1, memberExcludes })
const send = (request: TransferRequest) => new TransferRepository().transferDocument(request)

const days = { fromDate: '2024-01-01', toDate: '2024-03-31' }

async function documentsIn(tab: number) {
  const body = new DocumentBodyParams({ statusDocument: [tab], statusProcessing: [-1], ...days })
  const { rows } = await new DocumentRepository().searchDocuments(new PageRequest(), body)
  return rows.map(({ documentId }) => documentId)
}

const receiversOf = async (documentId: number) => {
  const { rows } = await new DocumentRepository().getDocumentReceivers(
    new PageRequest({ size: 100 }),
    documentId,
  )
  return rows.map(({ userDTO }) => userDTO.employeeId)
}

test("every receiver gets a document once, excluded people don't, and the sender finds it under the sent ones", async () => {
  await bank.signIn('thuy.vu')
  await send(to(5008, [1003], { organizations: [unit(100, 1007)], excludes: [group(902, 1002)] }))
  expect(await receiversOf(5008)).toEqual([1003, 1008, 1004])
  const { rows: groups } = await new DocumentRepository().getTransferredGroups(5008)
  expect(groups.map(({ members }) => members?.content.map(({ employeeId }) => employeeId))).toEqual([
    [1003, 1004],
  ])
  expect((await documentsIn(3))[0]).toBe(5008)
  expect(await new TransferRepository().checkTransferred(to(5008, [1007]))).toBe(false)
  expect(await new TransferRepository().checkTransferred(to(5008, [1007, 1008]))).toBe(true)
  await send(to(5008, [1007, 1008]).with({ forceSubmit: false }))
  expect(await receiversOf(5008)).toEqual([1003, 1008, 1004, 1007])

  const { user } = await bank.signIn('minh.hoang')
  expect((await documentsIn(1))[0]).toBe(5008)
  const opened = { documentId: 5008, staffIdVof2: user.employeeId, reportId: null }
  expect((await new DocumentRepository().getDetailInfo(opened)).receiverComment).toBe('Xem giúp')
})

test('a followed document can be marked as important, also when it was sent to the same person again', async () => {
  await bank.signIn('anna.b')
  await send(to(5015, [1006]))
  await bank.signIn('tung.mac')
  await send(to(5015, [1001]))
  await bank.signIn('anna.b')
  expect((await documentsIn(1))[0]).toBe(5015)
  const documents = new DocumentRepository()
  await documents.markImportant([5015], true)
  const opened = { documentId: 5015, staffIdVof2: 1001, reportId: null }
  expect(await documents.getDetailInfo(opened)).toMatchObject({ isImportantAll: 1 })
})

test.each<[string, string, TransferRequest]>([
  ['anna.b', 'passes on a document that she cannot read', to(5008, [1005])],
  ['thuy.vu', 'sends a secret document to somebody who leads nobody', to(5002, [1001])],
  ['thuy.vu', 'hides such people in a group', to(5002, [1008], { excludes: [group(901)] })],
  ['thuy.vu', 'sends to somebody who does not exist', to(5008, [77])],
  ['thuy.vu', 'sends to nobody', to(5008, [])],
  [
    'thuy.vu',
    'sends to a group without its members',
    to(5008, [], { excludes: [group(902, 1002, 1003, 1004)] }),
  ],
])('a transfer is refused: %s %s', async (userName, _, request) => {
  await bank.signIn(userName)
  const refused = await send(request).catch((error) => refusalOf(error)?.code)
  expect(refused).toMatch(/^\d+$/)
})

const form = () => new TransferController({ documentId: 5008, title: '', isSecurityDocument: false })

async function groupCalled(keyword: string) {
  const page = new PageRequest({ size: 10 })
  const { rows } = await new TransferRepository().searchGroups(page, new GroupSearchRequest({ keyword }))
  return new ChosenGroup(rows[0] as (typeof rows)[number])
}

test('somebody who is removed twice counts once, and a group without members disappears', async () => {
  await bank.signIn('thuy.vu')
  const transfer = form()
  const chosen = await groupCalled('to thu ky')
  transfer.groupsChosen([chosen])
  const [first, second, third] = chosen.members.state.rows
  if (!first || !second || !third) throw new Error('Three people are in it')
  transfer.memberRemoved(chosen, first)
  transfer.memberRemoved(chosen, first)
  expect(chosen.count).toBe(2)
  transfer.memberRemoved(chosen, second)
  transfer.memberRemoved(chosen, third)
  expect(transfer.state.groups).toEqual([])
})

test('when members are removed, the page fills up again, and nobody appears twice', async () => {
  await bank.signIn('thuy.vu')
  const transfer = form()
  const chosen = await groupCalled('chuyen doi so')
  transfer.groupsChosen([chosen])
  const takeOut = () => {
    const member = chosen.members.state.rows.find((row) => chosen.has(row))
    if (member) transfer.memberRemoved(chosen, member)
  }
  takeOut()
  takeOut()
  await expect.poll(() => chosen.members.state.rows.length).toBe(20)
  while (await chosen.members.loadMore());
  const ids = chosen.members.state.rows.filter((row) => chosen.has(row)).map(({ id }) => id)
  expect(new Set(ids).size).toBe(23)
  expect(chosen.count).toBe(23)
  const pages = (await bank.requests('document/v1.0/group/members')).map(({ query }) => query.page)
  expect(pages).toEqual(['1', '2'])
})

test("a unit whose managers load slowly doesn't replace units that were added meanwhile", async () => {
  await bank.signIn('thuy.vu')
  const transfer = form()
  const unit = (sysOrganizationId: number) => new SysOrganization({ sysOrganizationId })
  const listed = () => transfer.state.units.map(({ unit }) => unit.sysOrganizationId)
  await bank.replies({ path: 'user/v1.0/managers', delay: 500 })
  const late = transfer.unitPicked(unit(100))
  await expect.poll(() => bank.requests('user/v1.0/managers')).toHaveLength(1)
  await transfer.unitPicked(unit(300))
  expect(listed()).toEqual([300])
  const check = transfer.checkRequested()
  await late
  expect(listed()).toEqual([100, 300])

  // The check waits until these managers have loaded.
  await check
  const [{ body } = { body: null }] = await bank.requests('document/v1.0/check-transferred')
  expect(body).toMatchObject({ organizations: [{ sysOrgId: 100 }, { sysOrgId: 300 }] })

  await transfer.unitPicked(unit(100))
  await transfer.unitPicked(unit(8500))
  expect(listed()).toEqual([100, 300])
  expect(bank.toasts()).toHaveLength(2)
})
