import { cutInt, record } from '../../models/record'

/** How many documents the person has received. */
export class DocumentCountModel extends record(
  'DocumentCountModel',
  { allDocument: cutInt(), unreadDocument: cutInt(), transferDocument: cutInt() },
  { prints: ['allDocument', 'unreadDocument', 'transferDocument'] },
) {}
