import { addMinutes, startOfDay, subDays } from 'date-fns'
import { DocumentTab } from '../../src/services/documents/DocumentTab'
import type { Delivery } from '../mailboxes'
import { type DocumentFacts, inventDocument, type PracticeDocument } from './documents'
import type { Person } from './Person'
import { personCalled } from './people'

/** A document with a fixed id. Values that aren't given here are invented. */
interface FixedDocument extends Partial<DocumentFacts> {
  readonly code?: string
  /** How many days ago the document was signed. 1 by default. */
  readonly daysAgo?: number
  /** Values of the document's detail, with the keys of the services. Lists with the same keys show them, too. */
  readonly detail?: Readonly<Record<string, unknown>>
  /** The mailboxes that contain the document. By default, the document is unread in each of them. */
  readonly liesWith: readonly Lying[]
}

interface Lying extends Partial<Delivery> {
  readonly person: Person
}

/** Returns a mailbox and the folder in it: `at('thuy.vu', 'toComment')`. The default folder is "Văn bản đến". */
const at = (userName: string, tab: keyof typeof DocumentTab = 'received', more: Partial<Delivery> = {}) => ({
  person: personCalled(userName),
  folder: DocumentTab[tab],
  ...more,
})

const opinion = [
  'Đồng ý ban hành.',
  'Đề nghị Văn phòng gửi văn bản đến tất cả các khối và chi nhánh trong ngày.',
  'Khối Pháp chế và Tuân thủ rà soát lại điều khoản về trách nhiệm của các bên.',
  'Khối Tài chính Kế toán bố trí ngân sách cho quý tới.',
  'Các đơn vị báo cáo kết quả triển khai trước ngày 25 hằng tháng.',
  'Giao đồng chí Chánh Văn phòng theo dõi, đôn đốc.',
].join('\n')

/**
 * These documents come before all others, in this order. documentFiles.ts, documentSteps.ts and documentTransfers.ts
 * have more about some of them.
 */
const table: Readonly<Record<number, FixedDocument>> = {
  5001: {
    liesWith: [at('thuy.vu')],
    priorityId: 4,
    detail: {
      textId: 1234,
      listPublicCorpusId: [200, 300, 900],
      listPublicCorpus: [
        { orgId: 200, name: 'Văn phòng Ngân hàng' },
        { orgId: 300, name: 'Khối Công nghệ thông tin' },
        { orgId: 900, name: 'Khối Pháp chế và Tuân thủ' },
      ],
    },
  },
  5002: { liesWith: [at('thuy.vu')], author: personCalled('tung.mac'), securityId: 2 },
  // This document has only a number and a title.
  5003: {
    liesWith: [at('thuy.vu')],
    content: '',
    detail: {
      textId: 0,
      content: null,
      code: null,
      signer: null,
      signerId: 0,
      signFinalEmpName: '',
      officeSender: '',
      receiverComment: null,
      securityName: null,
      areaName: null,
      creatorInfo: null,
      builtGroupInfo: null,
      createdDate: null,
    },
  },
  // An electronic document from outside.
  5004: { liesWith: [at('thuy.vu')], arrive: 6, detail: { creatorIdVof2: 0, isArrive: 6 } },
  5005: { liesWith: [at('quan.trinh')], detail: { isSend: false } },
  5006: { liesWith: [at('quan.trinh')], detail: { isSend: true } },
  5007: {
    liesWith: [at('thuy.vu', 'toComment', { hasOpinion: true })],
    detail: { opinionPromulgate: opinion, opinionPromulgateUser: 'Hoàng Nhật Minh' },
  },
  // Nobody has transferred this document yet.
  5008: { liesWith: [at('thuy.vu')], author: personCalled('tung.mac') },

  5011: { liesWith: [at('anna.b')], author: personCalled('anna.b'), detail: { textId: 0 } },
  5012: {
    liesWith: [at('anna.b', 'toComment')],
    author: personCalled('anna.b'),
    arrive: 0,
    detail: { isArrive: 0, sendDestination: 1, responseToCode: '12/CV' },
  },
  5013: {
    liesWith: [at('anna.b', 'toComment')],
    author: personCalled('anna.b'),
    arrive: 0,
    detail: { isArrive: 0, sendDestination: 1, responseToCode: '  ' },
  },
  // `data/fixedMissions.ts` has a mission that is based on this document.
  5014: { liesWith: [at('anna.b')], author: personCalled('anna.b'), detail: { textId: 0 } },
  5015: { liesWith: [at('anna.b', 'followed')], detail: { permissionImportant: true } },
  // This document is being transferred at the moment.
  5016: { liesWith: [at('anna.b')], detail: { isTransferring: true } },

  5021: { liesWith: [at('anna.b'), at('thuy.vu')] },

  // Other documents are based on these. 5033 has no date of receipt.
  5031: { liesWith: [], author: personCalled('khanh.cao'), daysAgo: 40 },
  5032: { liesWith: [], author: personCalled('khanh.cao'), daysAgo: 50 },
  5033: { liesWith: [], author: personCalled('khanh.cao'), daysAgo: 60, detail: { receiveDate: null } },

  5051: { liesWith: [at('quan.trinh')], code: '12/TB', title: 'Thông báo nghỉ lễ' },
  5052: { liesWith: [at('quan.trinh')], code: '13/KH', title: 'Kế hoạch kiểm toán' },
  // quan.trinh has received this document twice.
  5053: { liesWith: [at('quan.trinh'), at('quan.trinh')] },
}

/** Neither urgent nor secret, received from within the bank. */
const plain = { priorityId: 1, securityId: 1, arrive: 1 }

export const fixedDocuments = (now: Date) =>
  Object.entries(table).map(([number, { liesWith, daysAgo = 1, ...differences }]) => {
    const id = Number(number)
    const signedAt = addMinutes(startOfDay(subDays(now, daysAgo)), 18 * 60 - (id % 100) / 2)
    const document: PracticeDocument = { ...inventDocument(id, signedAt), ...plain, ...differences }
    return { document, liesWith }
  })
