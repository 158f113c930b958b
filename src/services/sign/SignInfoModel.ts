import { child, cutInt, int, list, optional, record, text } from '../../models/record'
import { SysOrganization } from '../../models/UserInfo'
import { stepFields } from '../documents/ProcessingStep'
import { FileModel } from '../files/FileModel'

/** The deadline for the review of a text by a leader's secretary or assistant. */
export class ReviewDeadline extends record('ReviewDeadline', {
  receiveDate: optional(text()),
  employeeId: optional(int()),
  deadlineDate: optional(text()),
  remainingTime: optional(int()),
}) {}

/** What one person was asked to do with a text, and whether they have done it. */
export class DigitalSignInfoModel extends record('DigitalSignInfoModel', {
  ...stepFields,
  orgDTO: child(SysOrganization),
  deadlineDate: optional(text()),
  /** How many minutes the step took, or has been waiting. */
  remainingTime: optional(cutInt()),
  secretaryReview: child(ReviewDeadline),
  assistantReview: child(ReviewDeadline),
  receiveDate: optional(text()),
  /** When further papers were requested, and when they came. */
  timeRequestAdd: optional(text()),
  timeRequestAdded: optional(text()),
  /** The question of a person who asks for an opinion, its files, and the name of that person. */
  assignerComment: optional(text()),
  opinionFiles: list(child(FileModel)),
  opinionName: optional(text()),
}) {}

/** The `state` of a step in which somebody has given an opinion. */
export const opinionGiven = 80

const steps = list(child(DigitalSignInfoModel))

/** The people who have worked on a text, and those who still have to. */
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
