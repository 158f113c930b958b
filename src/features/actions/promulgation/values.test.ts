import { expect, test } from 'vitest'
import { DocumentFilterCatalog } from '../../../models/DocumentFilterCatalog'
import { SysOrganization } from '../../../models/UserInfo'
import { DocumentBook, PromulgateInfo } from '../../../services/documents/PromulgateInfo'
import { DetailSignModel } from '../../../services/sign/DetailSignModel'
import { LevelBookMapping } from '../../../services/sign/LevelBookMapping'
import type { SelectOption } from '../../../ui_kit/dropdowns/SearchableSelectField'
import { rowsOf } from './rows'
import {
  faultsOf,
  type PromulgationFacts,
  type PromulgationValues,
  promulgationOf,
  releasesFor,
  startingValues,
  withChange,
} from './values'

const now = new Date(2026, 2, 10, 6, 30)
const release = (typeBookPromulgateId: number, values: Partial<LevelBookMapping>) =>
  new LevelBookMapping({ typeBookPromulgateId, isArrive: 0, ...values })

const facts: PromulgationFacts = {
  text: new DetailSignModel({
    ...{ textId: 9022, mediaType: 0, sTypeId: 1, code: 'KT', registerNumberDocument: 15 },
    ...{ receiverPlace: ' Huế ', officeSenderIdVof2: 301, officeSenderNameVof2: 'Phòng Phát triển ứng dụng' },
    officePublishedIdVof2: 201,
  }),
  catalog: DocumentFilterCatalog.fromJson({
    documentTypes: [{ typeId: 2, abbreviate: 'QĐ' }, { typeId: 3 }],
  }),
  books: [300, 201].map((id) => new DocumentBook({ sysOrganizationId: id, incomingNumber: id + 1 })),
  releases: [
    release(10, { mediaType: 0, securityType: 1 }),
    release(20, { mediaType: 0, securityType: 1 }),
    release(21, { mediaType: 0, securityType: 2 }),
    release(31, { isArrive: 1 }),
  ],
  corpus: [],
  info: new PromulgateInfo({ title: 'Về   việc A\n', description: 'B', typeId: 2, areaId: 3, priorityId: 6 }),
  keepsBook: true,
}
const start = (change: Partial<PromulgationFacts> = {}) => startingValues({ ...facts, ...change }, now)
const after = (...changes: Partial<PromulgationValues>[]) =>
  changes.reduce<PromulgationValues>((values, change) => withChange(values, change, facts), start())

test('a new form contains what the text and the service know', () => {
  expect(start()).toMatchObject({
    ...{ summary: 'Về   việc A\n', content: 'B', areaId: 3, priorityId: 2, securityId: 1, typeId: 2 },
    ...{ registerNumber: '15', symbol: '15/KT', kind: 0, releaseId: null, receivePlace: ' Huế ' },
    ...{ bookId: 201, arrivalNumber: '202', deadline: new Date(2026, 2, 13, 6, 30), expiry: null },
    sender: { sysOrganizationId: 301, name: 'Phòng Phát triển ứng dụng' },
  })
  expect(start({ text: facts.text.with({ typeBookPromulgateId: 20, sTypeId: 2 }) }).releaseId).toBe(20)
  expect(start({ text: facts.text.with({ sTypeId: 2 }) }).releaseId).toBe(21)
  expect(start({ books: [] })).toMatchObject({ bookId: null, arrivalNumber: '' })
  expect(start({ info: null })).toMatchObject({
    ...{ summary: '', kind: null, securityId: null, priorityId: null, registerNumber: '', symbol: '' },
    ...{ sender: null, issued: now, bookId: 201 },
  })
})

test.each<[string, Partial<PromulgationValues>[], Partial<PromulgationValues>]>([
  ['another number changes the symbol', [{ registerNumber: '16' }], { symbol: '16/QĐ-' }],
  ['an unknown type adds nothing to the symbol', [{ typeId: 9 }], { symbol: '15' }],
  [
    'another security level has no number until it is loaded',
    [{ securityId: 2 }],
    { registerNumber: '', symbol: '', releaseId: 21 },
  ],
  [
    'one of several releases has to be chosen',
    [{ releaseId: 10 }, { securityId: 2 }, { securityId: 1 }],
    { releaseId: null },
  ],
  ['another kind gets its only release', [{ releaseId: 10 }, { kind: 1 }], { releaseId: 31 }],
  ['a book fills in its next number', [{ bookId: 300 }], { arrivalNumber: '301' }],
])('%s', (_, changes, expected) => expect(after(...changes)).toMatchObject(expected))

test('releases depend on the kind, and on the security level if the document leaves the bank', () => {
  const idsFor = (kind: number) =>
    releasesFor(after({ kind }), facts).map((each) => each.typeBookPromulgateId)
  expect([0, 1, 3, 4].map(idsFor)).toEqual([[10, 20], [31], [], []])
})

function releasesShown(facts: PromulgationFacts, values: PromulgationValues) {
  const row = rowsOf(facts).find(({ label }) => label === 'type_note_release')
  const { options } = row as { options(values: PromulgationValues): readonly SelectOption[] }
  return options(values).map(({ id }) => id)
}

test('a release that several levels share is offered once', () => {
  const shared = { ...facts, releases: [31, 31, 32].map((id) => release(id, { isArrive: 1 })) }
  expect(releasesShown(shared, after({ kind: 1 }))).toEqual([31, 32])
})

test("the text's own release is offered even if it isn't a usual one, until the kind or the level changes", () => {
  const own = { ...facts, text: facts.text.with({ typeBookPromulgateId: 44, typeBookPromulgateName: 'A' }) }
  const values = startingValues(own, now)
  expect(values.releaseId).toBe(44)
  const shownAfter = (change: Partial<PromulgationValues>) =>
    releasesShown(own, withChange(values, change, own))
  expect(shownAfter({})).toEqual([44, 10, 20])
  expect(shownAfter({ securityId: 2 })).toEqual([21])
  expect(shownAfter({ kind: 1 })).toEqual([31])
  expect(startingValues({ ...own, info: null }, now).releaseId).toBe(null)
})

const day = (date: number) => new Date(2026, 2, date, 23)
test.each<[string, Partial<PromulgationValues>[]]>([
  ['', []],
  ['type_note_release_not_empty', [{ summary: '' }, { releaseId: null }]],
  ['summary_not_empty content_not_empty', [{ summary: '  ', content: '' }]],
  ['number_register_not_empty number_symbol_not_empty', [{ registerNumber: '' }]],
  ['org_corpus_not_empty', [{ kind: 3 }, { releaseId: 32 }]],
  ['receive_place_not_empty', [{ kind: 4 }, { releaseId: 33, receivePlace: ' ' }]],
  ['number_arrive_not_empty', [{ kind: 1 }, { arrivalNumber: '' }]],
  ['text_book_not_empty', [{ kind: 1 }, { bookId: null }]],
  ['org_send_not_empty', [{ sender: null }]],
  ['date_expire_fail', [{ expiry: day(9) }]],
  ['', [{ expiry: day(10) }]],
])('the form reports these faults: "%s"', (expected, changes) => {
  expect(
    Object.values(faultsOf(after({ releaseId: 10 }, ...changes), facts))
      .filter(Boolean)
      .join(' '),
  ).toBe(expected)
})

test('the form is sent with all keys, in their order', () => {
  const values = after({ releaseId: 10, opinion: ' ok ', copies: '2' })
  expect(JSON.stringify(promulgationOf(values, facts))).toBe(
    '{"textId":9022,"title":"Về việc A","ledgerOrgId":201,"incomingNumber":null,"groupDocumentId":null,' +
      '"description":"B","registerNumber":"15","priorityId":2,"cvPriorityReasonId":null,"code":"15/KT",' +
      '"typeId":2,"sTypeId":1,"areaId":3,"textGroup":null,"organGroup":null,"officeSender":null,"isArrive":0,' +
      '"sendingAgencyId":301,"promulgateDate":"2026-03-10T00:00:00.000000000","expirationDate":null,' +
      '"effectiveDate":"2026-03-10T00:00:00.000000000","receiveDate":"2026-03-10T00:00:00.000000000",' +
      '"deadlineDate":"2026-03-13T00:00:00.000000000","keepCopyPlace":"","receivedPlace":"Huế",' +
      '"numberOfCopy":2,"signerName":null,"files":null,"documentTransferDTO":null,"listPublicCorpusId":null,' +
      '"documentId":null,"opinionPromulgate":"ok","typeBookPromulgateId":10}',
  )
  const corpus = [200, 300].map((sysOrganizationId) => new SysOrganization({ sysOrganizationId }))
  expect(promulgationOf({ ...values, corpus, kind: 3 }, facts).listPublicCorpusId).toEqual([200, 300])
  expect(promulgationOf({ ...values, kind: 1 }, facts).incomingNumber).toBe(202)
})
