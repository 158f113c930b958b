import type { DocumentListItem } from '../../services/documents/DocumentListItem'

export interface DocumentToOpen {
  readonly document: DocumentListItem
  /** The tab from which it is opened: what can be done with it depends on that. */
  readonly documentTypeId: number
}
