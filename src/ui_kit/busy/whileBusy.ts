import { orAborted } from '../../platform/orAborted'
import { SessionStore } from '../../state/Session'
import { toasts } from '../toasts/toasts'
import { LoadingOverlay } from './LoadingOverlay'

/**
 * Shows the busy sign during a call, and returns the result. Meanwhile people can't tap anything or leave the page.
 *
 *   const person = await whileBusy(() => this.people.find(id))
 *
 * Don't give a controller's signal to a call that changes something: when the screen closes, nobody would learn whether
 * the change was made. If the session ends, the returned promise never settles, so that nothing opens over the sign-in
 * page.
 */
export async function whileBusy<Result>(run: () => Promise<Result>, message = ''): Promise<Result> {
  const { ending, loginScreenShowing } = SessionStore.current
  LoadingOverlay.begin(message)
  toasts.closeSpared()
  try {
    // Signing in begins a new session, which must not interrupt the sign-in itself.
    return await (loginScreenShowing ? run() : orAborted(run(), ending))
  } catch (error) {
    if (!loginScreenShowing && ending.aborted) return new Promise(() => {})
    throw error
  } finally {
    LoadingOverlay.end()
  }
}
