import type { DashboardReportAttachment } from '../../../services/dashboard/DashboardReportAttachment'

export const captionOf = (report: DashboardReportAttachment) =>
  `${report.dashboardGroupName} ${report.destOrganizationName} ${report.reportDate}`

/** For people who can't see the picture. It adds the type, which others read in the picture. */
export const labelOf = (report: DashboardReportAttachment) => `${captionOf(report)} ${report.typeName ?? ''}`
