import { record, text } from '../../models/record'

/** An identity paper, as the bank has read it from its pictures. */
export class IdentityOcrData extends record('IdentityOcrData', {
  idCard: text(),
  name: text(),
  /** Days come in many forms: see `parseIdentityDate`. */
  birthDay: text(),
  gender: text(),
  nationality: text(),
  originLocation: text(),
  recentLocation: text(),
  validDate: text(),
  issueDate: text('01/01/2020'),
  cardType: text(),
}) {}
