import { child, cutInt, flag, int, list, optional, record, required, text } from '../../models/record'
import { CategoryItem } from '../../models/SystemCategory'

/** A group of documents within a tab. */
export class DocumentGroupCategory extends record('DocumentGroupCategory', {
  sysCatId: optional(int()),
  code: optional(text()),
  name: optional(text()),
  value: optional(text()),
  sysCatType: child(CategoryItem),
}) {}

/** A tab of the document list. */
export class DocumentStatusModel extends record('DocumentStatusModel', {
  typeId: cutInt(),
  name: text(),
  isDefault: flag(),
  groupDocument: list(child(DocumentGroupCategory)),
}) {}

/** A state of processing, such as read or unread. */
export class DocumentProcessModel extends record('DocumentProcessModel', {
  statusId: cutInt(),
  name: text(),
  isDefault: flag(),
}) {}

/** The tabs of the document list, and the states by which it can be filtered. */
export class DocumentStatusFilter extends record(
  'DocumentStatusFilter',
  {
    statusDocument: required(list(child(DocumentStatusModel))),
    statusProcessing: required(list(child(DocumentProcessModel))),
    statusProcessingEnums: required(list(child(DocumentProcessModel))),
  },
  { prepare: withSecondTab },
) {}

/** Moves the tab of followed documents, which has the id 7, to the second place. */
function withSecondTab(json: Record<string, unknown>) {
  const { statusDocument } = json
  if (!Array.isArray(statusDocument) || statusDocument.length < 2) return json
  const second = statusDocument.find((status) => status?.typeId === 7)
  if (!second) return json
  const [first, ...others] = statusDocument.filter((status) => status !== second)
  return { ...json, statusDocument: [first, second, ...others] }
}
