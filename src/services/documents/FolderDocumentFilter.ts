import { int, json, list, omitted, optional, record, text } from '../../models/record'

/** The search in a folder of documents. Folder 1 contains the received ones, folder 2 the person's own. */
export class FolderDocumentFilter extends record('FolderDocumentFilter', {
  keyword: text(),
  /** "2024-03-05" */
  fromDate: text(),
  toDate: text(),
  documentFolderId: int(),
  type: int(),
  senderId: optional(list(json<number>())),
  isUnread: int(),
  isProcess: optional(int()),
  /** "2024-03-05T00:00:00.000000000" */
  receivedDateFrom: omitted(optional(text())),
  receivedDateTo: omitted(optional(text())),
}) {}
