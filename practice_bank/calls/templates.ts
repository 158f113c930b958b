import type { Bank } from '../Bank'
import { type Call, type Calls, limited, Refusal } from '../Call'
import type { Person } from '../data/Person'
import { pageOf } from '../paging'

/** People's own templates for comments, the newest first. */
export const templateCalls: Calls = {
  'document/v1.0/get-template': ({ bank, person, query, body: { type } }: Call<{ type: number }>) =>
    pageOf(templatesOf(bank, person, type), query, ({ tempId, name }) => ({ tempId, name })),

  'document/v1.0/add-template': ({ bank, person, body: { name, type } }: Call<Template>) => {
    const tempId = nextId(bank)
    templatesOf(bank, person, type).unshift({ tempId, name: checked(name), type })
  },

  'document/v1.0/update-template': ({ bank, person, body: { tempId, name, type } }: Call<Template>) => {
    ownTemplate(templatesOf(bank, person, type), tempId).name = checked(name)
  },

  'document/v1.0/delete-template': ({ bank, person, body: { tempId, type } }: Call<Template>) => {
    const templates = templatesOf(bank, person, type)
    templates.splice(templates.indexOf(ownTemplate(templates, tempId)), 1)
  },
}

interface Template {
  readonly tempId: number
  name: string
  readonly type: number
}

const templatesOf = (bank: Bank, { id, userName }: Person, type: number) =>
  bank.keep(`templates of ${id} for ${type}`, () =>
    Array.from({ length: counts[userName] ?? usualTexts.length }, (_, index): Template => {
      const text = usualTexts[index % usualTexts.length] ?? ''
      const name = index < usualTexts.length ? text : `${text} (${index + 1})`
      return { tempId: nextId(bank), name, type }
    }),
  )

function nextId(bank: Bank) {
  const last = bank.keep('last template', () => ({ id: 0 }))
  last.id += 1
  return last.id
}

/** How many templates these people have. Everybody else has the `usualTexts`. */
const counts: Readonly<Record<string, number>> = { 'hung.dinh': 1200, 'chau.cong': 0 }

const usualTexts = [
  'Đồng ý.',
  'Đồng ý với đề xuất của đơn vị trình.',
  'Kính chuyển đơn vị nghiên cứu, xử lý theo thẩm quyền và báo cáo kết quả trước ngày 30 hàng tháng.',
  'Đề nghị bổ sung hồ sơ pháp lý của tài sản bảo đảm.',
  'Kính trình Ban Lãnh đạo xem xét, phê duyệt. Đơn vị đã rà soát toàn bộ hồ sơ, đối chiếu với quy định hiện hành và lấy ý kiến của Khối Quản trị rủi ro, Khối Pháp chế và Kiểm soát tuân thủ. Các ý kiến góp ý đã được tiếp thu đầy đủ trong bản dự thảo kèm theo. Đề nghị phê duyệt trước ngày 15 để kịp tiến độ triển khai tại các chi nhánh.',
]

function ownTemplate(templates: Template[], tempId: number) {
  const template = templates.find((each) => each.tempId === tempId)
  if (!template) throw new Refusal('403', 'Bạn không có quyền sửa mẫu này')
  return template
}

function checked(name: string) {
  if (name.trim() === '') throw new Refusal('400', 'Nội dung mẫu không được để trống', 400)
  return limited(name, 2000)
}
