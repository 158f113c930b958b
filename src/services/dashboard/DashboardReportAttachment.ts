import { int, list, optional, record, required, text } from '../../models/record'

/** A report of the bank's figures: one picture. */
export class DashboardReportAttachment extends record('DashboardReportAttachment', {
  id: int(-1),
  dashboardId: int(-1),
  attachmentId: int(-1),
  destOrganizationName: text(),
  dashboardGroupId: int(-1),
  dashboardGroupName: text(),
  /** As it is shown: "09/03/2026", of a monthly report "03/2026". */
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
  /** The picture as a data URI; empty when the report has none. */
  strData: text(),
}) {}

/** Which reports are wanted; -1 and an empty date mean any. */
export class DashboardReportQuery extends record('DashboardReportQuery', {
  destOrganizationId: int(-1),
  dashboardGroupId: int(-1),
  dashboardTypes: list(int()),
  reportDate: text(),
  startRecord: int(),
  pageSize: int(10),
}) {}
