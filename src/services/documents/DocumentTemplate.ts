import { int, record, text } from '../../models/record'

/** Words that the person has saved, to use them again in comments. */
export class DocumentTemplate extends record('DocumentTemplate', {
  tempId: int(),
  /** The saved words. */
  name: text(),
}) {}

/** 0 for opinions, 1 for transfers of documents. */
export type TemplateType = 0 | 1
