import { child, flag, int, list, omitted, optional, record, text } from '../../models/record'

/** One answer that a signer may choose: "agreed", "agreed with an opinion". */
export class SignOptionChoice extends record('SignOptionChoice', {
  key: optional(int()),
  value: optional(text()),
  /** Whether this answer needs a comment. */
  required: optional(flag()),
}) {}

/** The answers from which signers can choose, for one kind of texts. */
export class SignConfiguration extends record('SignConfiguration', {
  /** The `typeId` of the texts. */
  signType: optional(int()),
  areaId: optional(int()),
  signOption: omitted(optional(list(child(SignOptionChoice)))),
  signUnitReject: optional(int()),
  signEndReject: optional(int()),
}) {}
