import { SessionFileStore } from '../../platform/SessionFileStore'
import { perSession } from '../../state/Session'

/**
 * The files that this person has opened. After a signature, a rejection or an opinion the service has others:
 * `sessionFiles().clear()`.
 */
export const sessionFiles = perSession(() => new SessionFileStore(100_000_000))
