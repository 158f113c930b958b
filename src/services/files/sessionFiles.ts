import { SessionFileStore } from '../../platform/SessionFileStore'
import { perSession } from '../../state/Session'

/**
 * Copies of the files that the person has opened. A signature, a rejection or an opinion changes the files of the
 * service, so drop the copies then: `sessionFiles().clear()`.
 */
export const sessionFiles = perSession(() => new SessionFileStore(100_000_000))
