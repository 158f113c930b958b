import { Loaded } from '../../state/Loaded'
import { perSession } from '../../state/Session'
import { SignRepository } from '../sign/SignRepository'
import { DocumentRepository } from './DocumentRepository'

// What lists can be filtered by. It comes with the sign-in; what failed then is asked for again by who needs it.

/** The tabs of documents, and how far one has been dealt with. */
export const statusFilters = perSession(
  () => new Loaded((signal) => new DocumentRepository().getStatusFilters(signal)),
)

/** Kinds, areas, units and the like of documents. */
export const documentFilterCatalog = perSession(
  () => new Loaded((signal) => new SignRepository().filterTexts(6, { web: true, signal })),
)

/** Those of texts to sign. */
export const textFilterCatalog = perSession(
  () => new Loaded((signal) => new SignRepository().filterTexts(0, { signal })),
)
