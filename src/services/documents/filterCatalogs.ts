import { Loaded } from '../../state/Loaded'
import { perSession } from '../../state/Session'
import { SignRepository } from '../sign/SignRepository'
import { DocumentRepository } from './DocumentRepository'

// The values by which lists can be filtered. They load at the sign-in. If that failed, they load again when they are
// needed.

/** The tabs of the document list, and its states of processing. */
export const statusFilters = perSession(
  () => new Loaded((signal) => new DocumentRepository().getStatusFilters(signal)),
)

/** The kinds, areas, units and other properties of documents. */
export const documentFilterCatalog = perSession(
  () => new Loaded((signal) => new SignRepository().filterTexts(6, { web: true, signal })),
)

/** The kinds, areas and other properties of texts to sign. */
export const textFilterCatalog = perSession(
  () => new Loaded((signal) => new SignRepository().filterTexts(0, { signal })),
)
