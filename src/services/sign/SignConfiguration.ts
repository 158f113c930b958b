import { child, flag, int, list, omitted, optional, record, text } from '../../models/record'

/** One answer that a signer may choose: "agreed", "agreed with an opinion". */
export class SignOptionChoice extends record('SignOptionChoice', {
  key: optional(int()),
  value: optional(text()),
  /** With this answer the signer must comment. */
  required: optional(flag()),
}) {}

/** What the signers of a kind of texts may answer. */
export class SignConfiguration extends record('SignConfiguration', {
  /** The `typeId` of the texts. */
  signType: optional(int()),
  areaId: optional(int()),
  signOption: omitted(optional(list(child(SignOptionChoice)))),
  signUnitReject: optional(int()),
  signEndReject: optional(int()),
}) {}
