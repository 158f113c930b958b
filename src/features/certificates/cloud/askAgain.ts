import { Outcome } from '../../../network/Outcome'
import { isCancelled } from '../../../platform/isCancelled'
import { Loaded } from '../../../state/Loaded'
import { SessionStore } from '../../../state/Session'

/**
 * Asks once a second until an answer settles it, or the time is over, which is given in milliseconds since 1970. A call
 * without an answer settles nothing. It outlives the page that began it, unless it is given its signal, but not the
 * session: then it gives null.
 */
export async function askAgain<Value>(
  ask: (signal: AbortSignal) => Promise<Value>,
  isSettled: (value: Value) => boolean,
  until: number,
  leaving?: AbortSignal,
): Promise<Outcome<Value> | null> {
  if (leaving?.aborted) return null
  const session = SessionStore.current
  const answers = new Loaded((signal) => outcomeOf(() => ask(signal)))
  session.own(() => answers.dispose())
  leaving?.addEventListener('abort', () => answers.dispose())
  // A phone that slept stops its timers: the clock counts, and after it has woken the last question goes out.
  const hasEnded = await answers.watch(
    1000,
    ({ value, refusal }) => refusal !== null || (value !== null && isSettled(value)) || Date.now() >= until,
  )
  answers.dispose()
  return hasEnded ? answers.state.value : null
}

async function outcomeOf<Value>(call: () => Promise<Value>) {
  try {
    return new Outcome('done', await call())
  } catch (error) {
    if (isCancelled(error)) throw error
    return Outcome.of<Value>(error)
  }
}
