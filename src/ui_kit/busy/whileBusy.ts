import { orAborted } from '../../platform/orAborted'
import { SessionStore } from '../../state/Session'
import { toasts } from '../toasts/toasts'
import { LoadingOverlay } from './LoadingOverlay'

/**
 * Shows the busy sign for a call that the person has to wait for, and gives what the call gave. Meanwhile nothing
 * can be tapped or left.
 *
 *   const person = await whileBusy(() => this.people.find(id))
 *
 * A call that changes something must not take the signal of a controller, which ends with its screen: nobody
 * would learn whether it counted. The end of the session cuts it off all the same, and with it what would follow: this never
 * gives anything then, so that nothing opens or is told over the sign-in page.
 */
export async function whileBusy<Result>(run: () => Promise<Result>, message = ''): Promise<Result> {
  const { ending, loginScreenShowing } = SessionStore.current
  LoadingOverlay.begin(message)
  toasts.closeSpared()
  try {
    // A sign-in begins the next session, and goes on in it.
    return await (loginScreenShowing ? run() : orAborted(run(), ending))
  } catch (error) {
    if (!loginScreenShowing && ending.aborted) return new Promise(() => {})
    throw error
  } finally {
    LoadingOverlay.end()
  }
}
