import { subBusinessDays } from 'date-fns'
import { formatDate } from '../../src/models/dates'
import {
  DashboardGroup,
  DashboardReportCatalogue,
  DashboardType,
  ReportLevelOption,
} from '../../src/services/dashboard/DashboardReportCatalogue'

/** A report, as it is drawn. */
export interface ReportPicture {
  readonly id: number
  readonly level: ReportLevelOption
  readonly group: DashboardGroup
  readonly type: DashboardType
  readonly region: string
  readonly date: string
  readonly hasPicture: boolean
}

const levels = ['Hội đồng Quản trị', 'Ban Tổng Giám đốc', 'Khối và chi nhánh'].map(
  (name, index) => new ReportLevelOption({ id: index + 1, name }),
)

const daily = groupOf(1, 'Báo cáo ngày', ['Thanh khoản', 'Doanh số ngoại tệ', 'Giao dịch kênh số'])
const monthly = groupOf(2, 'Báo cáo tháng', [
  'Huy động vốn',
  'Dư nợ tín dụng',
  'Thu phí dịch vụ',
  'Khách hàng mới',
])

export const reportCatalogue = new DashboardReportCatalogue({
  destOrganizations: levels,
  dashboardGroups: [daily, monthly],
})

/**
 * 35 reports: one for each level on five working days, and those of the present month, which the lowest level gets
 * for three regions.
 */
export function inventReportPictures(now: Date): readonly ReportPicture[] {
  const ofDays = [1, 2, 3, 4, 5].flatMap((days) =>
    levels.map((level, index) => ({
      level,
      group: daily,
      type: typesOf(daily)[index] as DashboardType,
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
  // The picture of the last one is still to come.
  return [...ofDays, ...ofMonth].map((report, index, { length }) => ({
    ...report,
    id: 700 + index,
    hasPicture: index < length - 1,
  }))
}

function groupOf(groupId: number, groupName: string, names: readonly string[]) {
  const types = names.map((name, index) => new DashboardType({ dashBoardTypeId: groupId * 10 + index, name }))
  const all = new DashboardType({ dashBoardTypeId: -1, name: 'Tất cả' })
  return new DashboardGroup({ groupId, groupName, dashboardTypes: [all, ...types] })
}

const typesOf = ({ dashboardTypes }: DashboardGroup) => dashboardTypes.slice(1)
