import { subDays } from 'date-fns'
import type { Person } from './Person'
import { drawnPeople, personCalled } from './people'
import { chance } from './random'

export interface CouncilRecord {
  readonly id: number
  readonly name: string
  readonly content: string
  readonly committee: Committee
  readonly day: Date
  readonly chair: Person
  readonly secretaries: readonly Person[]
  readonly participants: readonly Person[]
  readonly relatedPeople: readonly Person[]
  readonly files: readonly { readonly id: number; readonly name: string; readonly size: number }[]
}

interface Committee {
  readonly id: number
  readonly name: string
}

const committees: readonly Committee[] = [
  { id: 1, name: 'Hội đồng quản trị' },
  { id: 2, name: 'Ủy ban Nhân sự' },
  { id: 3, name: 'Ủy ban Quản lý rủi ro' },
]

const subjects = [
  'Phiên họp thường kỳ',
  'Phê duyệt kế hoạch kinh doanh',
  'Rà soát khẩu vị rủi ro',
  'Bổ nhiệm nhân sự cấp cao và quy hoạch cán bộ nguồn giai đoạn 2025 - 2030 của ngân hàng và các công ty thành viên',
]

/**
 * Invents 125 records, the newest from today. phuong.do takes part in every second meeting, 57 of them in the last 30
 * days. She can't see the other records.
 */
export const inventCouncilRecords = (now: Date): readonly CouncilRecord[] =>
  Array.from({ length: 125 }, (_, index) => {
    const id = 125 - index
    const { below, pick } = chance('council record', id)
    const committee = pick(committees)
    const member = personCalled('phuong.do')
    const others = drawnPeople.filter((person) => person !== member)
    const people = Array.from({ length: 2 + below(5) }, () => pick(others))
    return {
      id,
      name: `${pick(subjects)} lần thứ ${id}`,
      content: `${committee.name} thảo luận và thông qua các nội dung theo chương trình đã gửi.`,
      committee,
      day: subDays(now, Math.floor((index * 31) / 114)),
      chair: pick(others),
      secretaries: id === 125 ? [] : [pick(others)],
      participants: [...new Set(index % 2 === 0 ? [member, ...people] : people)],
      relatedPeople: [pick(others)],
      files: ['Biên bản họp.pdf', 'Tài liệu trình họp.docx', 'Phụ lục số liệu.xlsx']
        .slice(0, id === 125 ? 2 : below(4))
        .map((name, place) => ({ id: id * 10 + place, name, size: 5000 + below(3_000_000) })),
    }
  })
