import { SessionFileStore } from '../../platform/SessionFileStore'
import { SessionStore } from '../../state/Session'

/**
 * The files that this person has opened. After a signature, a rejection or an opinion the service has others:
 * `sessionFiles().clear()`.
 */
export const sessionFiles = () => SessionStore.current.keep(SessionFileStore, () => new SessionFileStore())
