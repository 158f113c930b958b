import { child, cutInt, flag, int, list, optional, record, required, text } from '../../models/record'
import { CategoryItem } from '../../models/SystemCategory'

/** One group of documents under a status. */
export class DocumentGroupCategory extends record('DocumentGroupCategory', {
  sysCatId: optional(int()),
  code: optional(text()),
  name: optional(text()),
  value: optional(text()),
  sysCatType: child(CategoryItem),
}) {}

/** A status of documents: a tab of their lists. */
export class DocumentStatusModel extends record('DocumentStatusModel', {
  typeId: cutInt(),
  name: text(),
  isDefault: flag(),
  groupDocument: list(child(DocumentGroupCategory)),
}) {}

/** How far a document has been dealt with. */
export class DocumentProcessModel extends record('DocumentProcessModel', {
  statusId: cutInt(),
  name: text(),
  isDefault: flag(),
}) {}

/** What the document lists offer to filter by. */
export class DocumentStatusFilter extends record(
  'DocumentStatusFilter',
  {
    statusDocument: required(list(child(DocumentStatusModel))),
    statusProcessing: required(list(child(DocumentProcessModel))),
    statusProcessingEnums: required(list(child(DocumentProcessModel))),
  },
  { prepare: withSecondTab },
) {}

/** The status 7 is always the second tab. */
function withSecondTab(json: Record<string, unknown>) {
  const { statusDocument } = json
  if (!Array.isArray(statusDocument) || statusDocument.length < 2) return json
  const second = statusDocument.find((status) => status?.typeId === 7)
  if (!second) return json
  const [first, ...others] = statusDocument.filter((status) => status !== second)
  return { ...json, statusDocument: [first, second, ...others] }
}
