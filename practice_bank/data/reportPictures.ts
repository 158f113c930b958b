import { subBusinessDays } from 'date-fns'
import { formatDate } from '../../src/models/dates'

export interface ReportPicture {
  readonly id: number
  readonly level: { readonly id: number; readonly name: string }
  readonly group: Group
  readonly type: Type
  readonly region: string
  readonly date: string
  readonly hasPicture: boolean
}

interface Group {
  readonly groupId: number
  readonly groupName: string
  /** The first type stands for all types. */
  readonly dashboardTypes: readonly Type[]
}

interface Type {
  readonly dashBoardTypeId: number
  readonly name: string
}

const levels = ['Hội đồng Quản trị', 'Ban Tổng Giám đốc', 'Khối và chi nhánh'].map((name, index) => ({
  id: index + 1,
  name,
}))

const daily = groupOf(1, 'Báo cáo ngày', ['Thanh khoản', 'Doanh số ngoại tệ', 'Giao dịch kênh số'])
const monthly = groupOf(2, 'Báo cáo tháng', [
  'Huy động vốn',
  'Dư nợ tín dụng',
  'Thu phí dịch vụ',
  'Khách hàng mới',
])

export const reportCatalogue = {
  destOrganizations: levels,
  dashboardGroups: [daily, monthly],
}

/**
 * Invents 35 reports: one for each level on the last five working days, and those of the present month. The lowest
 * level has monthly reports for three regions.
 */
export function inventReportPictures(now: Date): readonly ReportPicture[] {
  const ofDays = [1, 2, 3, 4, 5].flatMap((days) =>
    levels.map((level, index) => ({
      level,
      group: daily,
      type: typesOf(daily)[index] as Type,
      region: 'Toàn hàng',
      date: formatDate('dd/MM/yyyy', subBusinessDays(now, days)),
    })),
  )
  const ofMonth = levels.flatMap((level) =>
    (level.id === 3 ? ['Miền Bắc', 'Miền Trung', 'Miền Nam'] : ['Toàn hàng']).flatMap((region) =>
      typesOf(monthly).map((type) => ({
        level,
        group: monthly,
        type,
        region,
        date: formatDate('MM/yyyy', now),
      })),
    ),
  )
  // The last report has no picture yet.
  return [...ofDays, ...ofMonth].map((report, index, { length }) => ({
    ...report,
    id: 700 + index,
    hasPicture: index < length - 1,
  }))
}

function groupOf(groupId: number, groupName: string, names: readonly string[]) {
  const types = names.map((name, index) => ({ dashBoardTypeId: groupId * 10 + index, name }))
  const all = { dashBoardTypeId: -1, name: 'Tất cả' }
  return { groupId, groupName, dashboardTypes: [all, ...types] }
}

const typesOf = ({ dashboardTypes }: Group) => dashboardTypes.slice(1)
