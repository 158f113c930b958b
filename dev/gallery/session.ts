import { registerServices } from '../../src/app/registrations'
import { loadEnv } from '../../src/platform/configuration'
import { signIn } from '../../src/signin/signIn'
import { SessionStore } from '../../src/state/Session'

const person = { userName: 'anna.b', password: 'practice' }

/** The overview signs in once for all its frames. */
export function signInForFrames() {
  window.session = loadEnv()
    .then(registerServices)
    .then(() => signIn(person))
    .then(() => {
      const { watcher, ...session } = SessionStore.current
      return session
    })
}

/** Takes over the session of the overview. A page that isn't in a frame signs in itself. */
export async function joinSession() {
  const { session } = window.parent
  if (session) Object.assign(SessionStore.current, await session)
  else await signIn(person)
}

declare global {
  interface Window {
    session?: Promise<object>
  }
}
