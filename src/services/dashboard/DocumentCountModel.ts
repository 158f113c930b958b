import { cutInt, record } from '../../models/record'

/** The numbers of documents that the person has received. */
export class DocumentCountModel extends record(
  'DocumentCountModel',
  { allDocument: cutInt(), unreadDocument: cutInt(), transferDocument: cutInt() },
  { prints: ['allDocument', 'unreadDocument', 'transferDocument'] },
) {}
