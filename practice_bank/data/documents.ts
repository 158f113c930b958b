import { addHours, addMinutes, startOfDay, subDays } from 'date-fns'
import {
  areaNames,
  documentTypeNames,
  organGroupNames,
  priorityNames,
  securityNames,
  textGroupNames,
} from './documentKinds'
import { isHead, type Person } from './Person'
import type { PracticeText } from './PracticeText'
import { drawnPeople } from './people'
import { isPracticePerson } from './practicePeople'
import { type Chance, chance } from './random'

/** Content and classification of a document. A text that still has to be signed has the same values. */
export interface DocumentFacts {
  readonly title: string
  readonly content: string
  readonly author: Person
  /** The last person to sign. */
  readonly signer: Person
  /** Where the document comes from, as in the filters: 0 sent, 1 received, 3 public, 4 from outside, 6 electronic. */
  readonly arrive: number
  readonly typeId: number
  readonly areaId: number
  readonly priorityId: number
  readonly securityId: number
  readonly organGroupId: number
  readonly textGroupId: number
}

/** A document of the bank. It never changes, because mailboxes store what people do with it. */
export interface PracticeDocument extends DocumentFacts {
  readonly id: number
  /** "1203/QĐ-PTUD" */
  readonly code: string
  readonly signedAt: Date
  /** The text that became this document. Undefined if that was before the bank's start. */
  readonly text?: PracticeText
  /** Further values of the document's detail, with the keys of the service. Only fixedDocuments.ts sets them. */
  readonly detail?: Readonly<Record<string, unknown>>
}

/** Invents three thousand documents. The newest are from yesterday, and half of them from the last three months. */
export const inventDocuments = (now: Date): readonly PracticeDocument[] =>
  Array.from({ length: 3000 }, (_, index) => {
    const days = index < 1500 ? 1 + Math.floor(index / 18) : 84 + Math.floor((index - 1500) / 2)
    const morning = addHours(startOfDay(subDays(now, days)), 8)
    return inventDocument(130_000 - index, addMinutes(morning, 540 - (index % 18) * 30))
  })

export function inventDocument(id: number, signedAt: Date): PracticeDocument {
  const { below, pick } = chance('document', id)
  // The `practicePeople` have written more documents than others.
  const author = pick(below(3) === 0 ? practiceStaff : drawnPeople)
  const facts = inventFacts({ below, pick }, author, pick(heads))
  return { ...facts, id, code: `${id % 4000}/${abbreviationOf(facts)}`, signedAt }
}

export function inventFacts({ below, pick }: Chance, author: Person, signer: Person): DocumentFacts {
  const idOf = (names: readonly unknown[]) => 1 + below(names.length)
  const areaId = idOf(areaNames)
  const typeId = idOf(documentTypeNames)
  const title = `${documentTypeNames[typeId - 1]} ${pick(subjects[areaId - 1] ?? [])}${pick(endings)}`
  return {
    title,
    content: `${title}. Kính đề nghị các đơn vị nghiên cứu, triển khai và báo cáo kết quả đúng thời hạn.`,
    author,
    signer,
    arrive: pick([0, 1, 1, 1, 3, 4, 6]),
    typeId,
    areaId,
    priorityId: below(3) > 0 ? 1 : idOf(priorityNames),
    securityId: below(5) > 0 ? 1 : idOf(securityNames),
    organGroupId: idOf(organGroupNames),
    textGroupId: idOf(textGroupNames),
  }
}

/** The second half of a document's number, such as "QĐ-PTUD". */
export const abbreviationOf = ({ typeId, signer }: DocumentFacts) =>
  `${abbreviations[typeId - 1]}-${signer.unit.abbreviation}`

const practiceStaff = drawnPeople.filter(isPracticePerson)
const heads = drawnPeople.filter(isHead)

const abbreviations = ['CV', 'QĐ', 'TTr', 'TB', 'HĐ']

/** The subjects of each area, in the order of `areaNames`. */
const subjects = [
  [
    'về việc điều chỉnh hạn mức cấp tín dụng đối với khách hàng doanh nghiệp vừa và nhỏ',
    'về lãi suất cho vay ưu đãi',
    'về việc rà soát tài sản bảo đảm là bất động sản hình thành trong tương lai',
  ],
  [
    'về kế hoạch tuyển dụng và bố trí nhân sự',
    'về việc bổ nhiệm, luân chuyển cán bộ quản lý cấp phòng',
    'về chương trình đào tạo nghiệp vụ dành cho giao dịch viên mới',
  ],
  [
    'về việc nâng cấp hệ thống ngân hàng lõi và tạm ngừng một số dịch vụ trực tuyến trong thời gian bảo trì',
    'về an toàn thông tin khi làm việc từ xa',
    'về việc cấp phát máy tính xách tay',
  ],
  [
    'về phương án phân bổ ngân sách hoạt động của các khối, phòng ban và mạng lưới chi nhánh',
    'về việc quyết toán chi phí công tác',
    'về hóa đơn điện tử',
  ],
  [
    'về việc ban hành quy chế phòng, chống rửa tiền và tài trợ khủng bố',
    'về mẫu hợp đồng dịch vụ',
    'về việc tuân thủ quy định bảo vệ dữ liệu cá nhân của khách hàng và cán bộ nhân viên',
  ],
] as const

const endings = [
  '',
  ' năm nay',
  ' quý này',
  ' tại các chi nhánh khu vực miền Trung và Tây Nguyên',
  ' (bổ sung)',
]
