import { int, list, optional, record, required, text } from '../../models/record'

/** A report on the bank's figures. It consists of one picture. */
export class DashboardReportAttachment extends record('DashboardReportAttachment', {
  id: int(-1),
  dashboardId: int(-1),
  attachmentId: int(-1),
  destOrganizationName: text(),
  dashboardGroupId: int(-1),
  dashboardGroupName: text(),
  /** The date as it is shown: "09/03/2026", or "03/2026" for a monthly report. */
  reportDate: text(),
  typeId: required(int()),
  typeName: optional(text()),
  attachPath: optional(text()),
  attachName: optional(text()),
  attachSize: required(int()),
  storage: optional(text()),
}) {}

export class DashboardReportContent extends record('DashboardReportContent', {
  attachmentId: int(),
  /** The picture as a data URI. "" if the report has none. */
  strData: text(),
}) {}

/** The search for reports. -1 and an empty date don't restrict it. */
export class DashboardReportQuery extends record('DashboardReportQuery', {
  destOrganizationId: int(-1),
  dashboardGroupId: int(-1),
  dashboardTypes: list(int()),
  reportDate: text(),
  startRecord: int(),
  pageSize: int(10),
}) {}
