import { LoadingOverlay } from './LoadingOverlay'

/**
 * Shows the busy sign for a call that the person has to wait for, and gives what the call gave. Meanwhile nothing
 * can be tapped or left.
 *
 *   const person = await whileBusy(() => this.people.find(id))
 *
 * A call that changes something must not take the signal of a controller, which ends with its screen: nobody
 * would learn whether it counted. The end of the session cuts it off all the same (`isCancelled`).
 */
export async function whileBusy<Result>(run: () => Promise<Result>, message = ''): Promise<Result> {
  LoadingOverlay.begin(message)
  try {
    return await run()
  } finally {
    LoadingOverlay.end()
  }
}
