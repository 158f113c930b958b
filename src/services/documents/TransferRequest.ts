import { child, flag, int, json, list, omitted, optional, record, text } from '../../models/record'

/** A person who gets the document. */
export class TransferIndividual extends record('TransferIndividual', { employeeId: int() }) {}

/** A unit whose managers get the document, but for those named. */
export class TransferUnit extends record('TransferUnit', {
  employeeIds: list(json<number>()),
  sysOrgId: int(),
}) {}

/** A group that gets the document, but for the members named. */
export class GroupExclusion extends record('GroupExclusion', {
  groupId: optional(int()),
  documentGroupType: int(),
  documentGroupScope: int(),
  memberExcludes: list(json<number>()),
}) {}

/** Who gets a document, and with what words. Calls that ask where a document went send it without the lists. */
export class TransferRequest extends record('TransferRequest', {
  content: optional(text()),
  documentId: int(),
  /** Whether those who have it get it again. Null while the service is only asked who has it. */
  forceSubmit: optional(flag()),
  individuals: omitted(optional(list(child(TransferIndividual)))),
  organizations: omitted(optional(list(child(TransferUnit)))),
  /** Every chosen group stands here, also when nobody is left out: that is what sends it. */
  excludes: omitted(optional(list(child(GroupExclusion)))),
}) {}
