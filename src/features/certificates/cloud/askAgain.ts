import { Outcome } from '../../../network/Outcome'
import { isCancelled } from '../../../platform/isCancelled'
import { Loaded } from '../../../state/Loaded'
import { SessionStore } from '../../../state/Session'

/**
 * Repeats a call once a second until an answer `isSettled`, the service refuses, or the moment `until` has come, in
 * milliseconds since 1970. Other failures don't end it. It continues when its page closes, unless `leaving` is the
 * page's signal. Returns null if the page or the session has ended.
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
  // Timers stop while a phone sleeps, so the clock decides. After the phone has woken up, there is one last call.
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
