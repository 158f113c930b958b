import type { DashboardReportAttachment } from '../../../services/dashboard/DashboardReportAttachment'

export const captionOf = (report: DashboardReportAttachment) =>
  `${report.dashboardGroupName} ${report.destOrganizationName} ${report.reportDate}`

/** For those who don't see the picture, which tells the type itself. */
export const labelOf = (report: DashboardReportAttachment) => `${captionOf(report)} ${report.typeName ?? ''}`
