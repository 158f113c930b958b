import { child, flag, int, list, optional, record, text } from '../../models/record'
import { SysOrganization } from '../../models/UserInfo'

/** A file that a signer has attached to a comment. */
export class StepFile extends record('StepFile', {
  textId: optional(int()),
  attachId: optional(int()),
  path: optional(text()),
  name: optional(text()),
  storage: optional(text()),
  filesCommentSignId: optional(int()),
}) {}

/** A signer's step, which they can correct. */
export class WebSignStep extends record('WebSignStep', {
  textId: optional(int()),
  assignerIdVof2: optional(int()),
  receiveDate: optional(text()),
  hasCommentHidden: optional(flag()),
  assignerNameVof2: optional(text()),
  signImageId: optional(int()),
  signImage: optional(int()),
  signLevelParallel: optional(int()),
  textProcessId: optional(int()),
  state: optional(int()),
  sendDate: optional(text()),
  actionDate: optional(text()),
  textComment: optional(text()),
  assignerComment: optional(text()),
  signatureType: optional(int()),
  empVhrId: optional(int()),
  fullName: optional(text()),
  positionName: optional(text()),
  isInTurnNow: flag(),
  files: list(child(StepFile)),
  stateAction: optional(text()),
  orgVhrName: optional(text()),
  orgVhrId: optional(int()),
  signLevel: optional(int()),
  orgDTO: child(SysOrganization),
}) {}
