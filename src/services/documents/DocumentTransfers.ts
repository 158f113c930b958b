import {
  child,
  childOrEmpty,
  cutInt,
  int,
  list,
  omitted,
  optional,
  record,
  required,
  text,
} from '../../models/record'
import { SysOrganization, UserInfo } from '../../models/UserInfo'
import { DocumentListItem } from './DocumentListItem'

export class ReceiverUser extends record('ReceiverUser', {
  userDTO: required(childOrEmpty(UserInfo)),
  receiveDate: text(),
}) {}

/** A person who received a document together with the present reader. */
export class DocumentReceiver extends record('DocumentReceiver', {
  documentInStaffId: int(),
  documentId: int(),
  isProcessing: int(),
  userName: text(),
  fullName: text(),
  receiverId: int(),
  receiverDate: text(),
  commentContent: text(),
  processTime: text(),
  isRead: int(),
  status: int(),
  orgDTO: child(SysOrganization),
  sender: child(UserInfo),
  userDTO: child(UserInfo),
}) {}

/** A unit to which a document was transferred. */
export class DocumentStaffLine extends record('DocumentStaffLine', {
  documentInStaffId: optional(int()),
  documentId: optional(int()),
  staffIdVof2: optional(int()),
  groupIdVof2: optional(int()),
  receiverGroupIdVof2: optional(int()),
  receiverOrgName: optional(text()),
  type: optional(int()),
  commentContent: optional(text()),
  receiveDate: optional(text()),
  status: optional(int()),
  staffIdEviction: optional(int()),
}) {}

/** A group of people who receive documents together. */
export class CvGroup extends record('CvGroup', {
  groupId: optional(int()),
  name: optional(text()),
  description: optional(text()),
  isAgent: optional(int()),
  staffGroupId: optional(int()),
  groupScope: optional(int()),
  nationality: optional(int()),
  createUser: optional(int()),
  createDept: optional(int()),
  groupType: optional(int()),
  createdDeptVof2: optional(int()),
  createdUserVof2: optional(int()),
  staffGroupIdVof2: optional(int()),
  updateBy: optional(int()),
  updateDate: optional(text()),
  createDate: optional(text()),
}) {}

/** The first members of a group, and the number of all members. */
export class GroupMembers extends record('GroupMembers', {
  content: list(child(UserInfo)),
  totalElements: optional(cutInt()),
}) {}

/** A group to which a document was transferred. */
export class DocumentGroupLine extends record('DocumentGroupLine', {
  documentInCvGroupId: optional(int()),
  cvGroupId: optional(int()),
  commentContent: optional(text()),
  receiveDate: optional(text()),
  documentId: optional(int()),
  staffIdVof2: optional(int()),
  receiveIdVof2: optional(text()),
  groupIdVof2: optional(int()),
  sendType: optional(int()),
  cvGroupEntity: omitted(child(CvGroup)),
  members: omitted(child(GroupMembers)),
}) {}

/** A document on which another one is based. */
export class AttachedDocument extends record('AttachedDocument', {
  documentEntity: required(childOrEmpty(DocumentListItem)),
  signFinalEmpName: text(),
}) {}
