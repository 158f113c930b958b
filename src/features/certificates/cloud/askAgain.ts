import { Outcome } from '../../../network/Outcome'
import { isCancelled } from '../../../platform/isCancelled'
import { Loaded } from '../../../state/Loaded'
import { SessionStore } from '../../../state/Session'

/**
 * Repeats a call once a second, until an answer `isSettled`, the service refuses, or the time `until` has come (in
 * milliseconds since 1970). Returns null if the session ends before that. Pass the signal of a page as `leaving` if the
 * calls must also end when the page closes.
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
  // Timers stop while a phone sleeps, so compare the time. After `until` there is still one last call.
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
