import { child, cutInt, int, list, optional, record, text } from '../../models/record'
import { SysOrganization } from '../../models/UserInfo'
import { stepFields } from '../documents/ProcessingStep'
import { FileModel } from '../files/FileModel'

/** Until when a leader's secretary or assistant has to look at a text. */
export class ReviewDeadline extends record('ReviewDeadline', {
  receiveDate: optional(text()),
  employeeId: optional(int()),
  deadlineDate: optional(text()),
  remainingTime: optional(int()),
}) {}

/** What one person was asked to do with a text, and how far it got. */
export class DigitalSignInfoModel extends record('DigitalSignInfoModel', {
  ...stepFields,
  orgDTO: child(SysOrganization),
  deadlineDate: optional(text()),
  /** How many minutes the step took, or has waited. */
  remainingTime: optional(cutInt()),
  secretaryReview: child(ReviewDeadline),
  assistantReview: child(ReviewDeadline),
  receiveDate: optional(text()),
  /** When further papers were asked for, and when they came. */
  timeRequestAdd: optional(text()),
  timeRequestAdded: optional(text()),
  /** The question of somebody who wants an opinion, with its files, and who that is. */
  assignerComment: optional(text()),
  opinionFiles: list(child(FileModel)),
  opinionName: optional(text()),
}) {}

/** The state of a question that was answered. */
export const opinionGiven = 80

const steps = list(child(DigitalSignInfoModel))

/** Who has worked on a text, and who still has to. */
export class SignInfoModel extends record(
  'SignInfoModel',
  {
    approvalSign: steps,
    assistantComment: steps,
    flashesSign: steps,
    approval: steps,
    flashesSignAll: steps,
    opinionSign: steps,
  },
  { prints: ['approvalSign', 'assistantComment', 'flashesSign', 'approval', 'flashesSignAll'] },
) {}
