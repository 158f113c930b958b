import { child, cutInt, flag, int, json, list, omitted, optional, record, text } from '../../models/record'
import { SysOrganization } from '../../models/UserInfo'
import { GroupMembers } from './DocumentTransfers'

/** The first units of a group, and the number of all its units. */
export class GroupUnits extends record('GroupUnits', {
  content: list(child(SysOrganization)),
  totalElements: optional(cutInt()),
}) {}

/** People or units that receive documents together. */
export class DocumentGroup extends record('DocumentGroup', {
  groupId: optional(int()),
  name: optional(text()),
  /** 1 for a group of people, any other number for a group of units. */
  documentGroupType: optional(int()),
  documentGroupScope: optional(int()),
  members: omitted(child(GroupMembers)),
  roleMembers: omitted(child(GroupUnits)),
}) {}

/** A type or a scope of groups. */
export class GroupType extends record('GroupType', {
  typeId: optional(int()),
  typeName: optional(text()),
  isDefault: optional(flag()),
}) {}

export class GroupFilter extends record('GroupFilter', {
  groupTypes: omitted(optional(list(child(GroupType)))),
  groupScopes: omitted(optional(list(child(GroupType)))),
}) {}

export class GroupSearchRequest extends record('GroupSearchRequest', {
  keyword: text(),
  groupTypes: omitted(optional(list(child(GroupType)))),
  groupScopes: omitted(optional(list(child(GroupType)))),
}) {}

export class TransferredRecipients extends record('TransferredRecipients', {
  transferredUsers: list(json<number>()),
  transferredGroups: list(json<number>()),
}) {}
