import type {
  DashboardReportAttachment,
  DashboardReportQuery,
} from '../../src/services/dashboard/DashboardReportAttachment'
import type { Bank } from '../Bank'
import { type Call, type Calls, Refusal } from '../Call'
import { drawReport } from '../data/drawReport'
import { inventReportPictures, type ReportPicture, reportCatalogue } from '../data/reportPictures'

export const dashboardCalls: Calls = {
  'dashboard/v1.0/init-data': () => reportCatalogue,

  'dashboard/v1.0/search': ({ bank, body }: Call<DashboardReportQuery>) =>
    picturesOf(bank)
      .filter((report) => fits(report, body))
      .slice(body.startRecord, body.startRecord + body.pageSize)
      .map(reportRecord),
}

/** The pictures of the reports. This call belongs to the file service, though its path begins with "dashboard". */
export const dashboardFileCalls: Calls = {
  'dashboard/v1.0/attachment': ({ bank, body }: Call<DashboardReportAttachment>) => {
    const report = picturesOf(bank).find(({ id }) => id === body.id)
    if (!report) throw new Refusal('404', 'Không tìm thấy báo cáo')
    return {
      attachmentId: body.attachmentId,
      strData: report.hasPicture ? drawReport(report) : '',
    }
  },
}

const picturesOf = (bank: Bank) => bank.keep('report pictures', () => inventReportPictures(bank.now()))

const fits = ({ level, group, type, date }: ReportPicture, wanted: DashboardReportQuery) =>
  [-1, level.id].includes(wanted.destOrganizationId) &&
  [-1, group.groupId].includes(wanted.dashboardGroupId) &&
  wanted.dashboardTypes.some((id) => id === -1 || id === type.dashBoardTypeId) &&
  ['', date].includes(wanted.reportDate)

const reportRecord = ({ id, level, group, type, region, date }: ReportPicture) => ({
  id,
  dashboardId: id + 1000,
  attachmentId: id + 2000,
  destOrganizationName: level.name,
  dashboardGroupId: group.groupId,
  dashboardGroupName: group.groupName,
  reportDate: date,
  typeId: type.dashBoardTypeId,
  typeName: type.name,
  attachPath: `/dashboard/${id}.svg`,
  attachName: `${type.name} - ${region}.svg`,
  attachSize: 4096,
  storage: 'practice',
})
