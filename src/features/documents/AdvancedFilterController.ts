import type { DocumentFilterValues } from '../../services/documents/DocumentFilterValues'
import { StateController } from '../../state/StateController'

/** The filter while somebody edits it. The list knows nothing of it before it is applied. */
export class AdvancedFilterController extends StateController<DocumentFilterValues> {
  valuesChanged(changes: Partial<DocumentFilterValues>) {
    this.emit(changes)
  }
}
