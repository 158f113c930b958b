import { child, int, record, required, text } from '../../models/record'
import { UserInfo } from '../../models/UserInfo'

export class LeadingReportComment extends record('LeadingReportComment', {
  empReceiverReportId: int(),
  documentReportId: int(),
  employeeId: int(),
  commentContent: text(),
  createDate: text(),
  userCreate: required(child(UserInfo)),
}) {}
