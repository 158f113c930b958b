import { record, text } from '../../models/record'

/** The contents of an identity paper, as the bank has read them from its pictures. */
export class IdentityOcrData extends record('IdentityOcrData', {
  idCard: text(),
  name: text(),
  /** Days come in several formats: see `parseIdentityDate`. */
  birthDay: text(),
  gender: text(),
  nationality: text(),
  originLocation: text(),
  recentLocation: text(),
  validDate: text(),
  issueDate: text('01/01/2020'),
  cardType: text(),
}) {}
