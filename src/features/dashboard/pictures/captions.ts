import type { DashboardReportAttachment } from '../../../services/dashboard/DashboardReportAttachment'

export const captionOf = (report: DashboardReportAttachment) =>
  `${report.dashboardGroupName} ${report.destOrganizationName} ${report.reportDate}`

/**
 * Describes a picture to people who can't see it. The type is included, because it is otherwise only in the picture.
 */
export const labelOf = (report: DashboardReportAttachment) => `${captionOf(report)} ${report.typeName ?? ''}`
