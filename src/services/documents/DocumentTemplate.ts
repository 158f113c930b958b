import { int, record, text } from '../../models/record'

/** A text that the person has saved to use it again in comments. */
export class DocumentTemplate extends record('DocumentTemplate', {
  tempId: int(),
  /** The text itself. */
  name: text(),
}) {}

/** 0 for opinions, 1 for transfers of documents. */
export type TemplateType = 0 | 1
