import { PageDataCommon } from '../../models/paging'
import { child, childOrEmpty, int, list, record, text } from '../../models/record'
import { UserInfo } from '../../models/UserInfo'

/** A document in a report, with the comment on it. */
export class ReportNoteItem extends record('ReportNoteItem', {
  documentReportNoteId: int(),
  documentId: int(),
  documentReportId: int(),
  documentCode: text(),
  documentTitle: text(),
  commentContent: text(),
  createDate: text(),
  /** The `employeeId` of the author. */
  creatorId: int(),
  reportDate: text(),
  /** 1 for an important document. */
  isNote: int(),
}) {}

/** A leader who has received a report. */
export class ReportLeader extends record('ReportLeader', {
  leaderId: int(),
  reportId: int(),
  fullName: text(),
  userName: text(),
  positionName: text(),
}) {}

/** A page of the documents in a report, and its receivers. The documents are `ReportNoteItem`s. */
export class ReportNotePage extends record('ReportNotePage', {
  reportId: int(),
  listReport: childOrEmpty(PageDataCommon),
  employeeTo: list(child(UserInfo)),
  employeeCC: list(child(UserInfo)),
}) {}
