import { child, int, list, record, text } from '../../models/record'

/** The unit for which a report is made. */
export class ReportLevelOption extends record('ReportLevelOption', { id: int(-1), name: text() }) {}

export class DashboardType extends record('DashboardType', { dashBoardTypeId: int(-1), name: text() }) {}

/** Reports that appear equally often, such as the monthly ones. The types tell what these reports are about. */
export class DashboardGroup extends record('DashboardGroup', {
  groupId: int(-1),
  groupName: text(),
  /** The type with the id -1 means all types. */
  dashboardTypes: list(child(DashboardType)),
}) {}

export class DashboardReportCatalogue extends record('DashboardReportCatalogue', {
  destOrganizations: list(child(ReportLevelOption)),
  dashboardGroups: list(child(DashboardGroup)),
}) {}
