import { child, flag, int, json, list, omitted, optional, record, text } from '../../models/record'

export class TransferIndividual extends record('TransferIndividual', { employeeId: int() }) {}

/** A unit whose managers receive the document, except those in `employeeIds`. */
export class TransferUnit extends record('TransferUnit', {
  employeeIds: list(json<number>()),
  sysOrgId: int(),
}) {}

/** A group that receives the document, except the members in `memberExcludes`. */
export class GroupExclusion extends record('GroupExclusion', {
  groupId: optional(int()),
  documentGroupType: int(),
  documentGroupScope: int(),
  memberExcludes: list(json<number>()),
}) {}

/**
 * The receivers of a document, and the comment for them. Calls that only ask where a document went leave out the lists.
 */
export class TransferRequest extends record('TransferRequest', {
  content: optional(text()),
  documentId: int(),
  /** Whether people who already have the document receive it again. Null while the service is only asked who has it. */
  forceSubmit: optional(flag()),
  individuals: omitted(optional(list(child(TransferIndividual)))),
  organizations: omitted(optional(list(child(TransferUnit)))),
  /** All chosen groups, also those from which nobody is left out. Only the groups in this list receive the document. */
  excludes: omitted(optional(list(child(GroupExclusion)))),
}) {}
