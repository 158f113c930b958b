import { Outcome } from '../../network/Outcome'
import type { Refusal } from '../../network/refusalOf'
import { inTime } from '../../platform/inTime'
import { isCancelled } from '../../platform/isCancelled'
import { Logger } from '../../platform/Logger'
import { SessionStore } from '../../state/Session'
import { translate } from '../texts/LanguageController'
import { showStatusToast } from '../toasts/toasts'
import { whileBusy } from './whileBusy'

/**
 * Makes the bank change something, and always tells how it went:
 *
 *   const { isDone } = await send(() => this.documents.delete(id), {
 *     success: translate('delete_success'),
 *     failure: (refusal) => refusal?.message || translate('unknown'),
 *     isDone: async (signal) => !(await this.documents.has(id, signal)),
 *     about: title,
 *   })
 *   if (isDone) close()
 *
 * `call` is the one call that changes it: what has to be asked before goes through `lookUp`.
 */
export async function send<Value>(call: () => Promise<Value>, told: Told<Value>): Promise<Outcome<Value>> {
  const session = SessionStore.current
  const outcome = await whileBusy(async () => {
    const answered = await outcomeOf(call)
    const isOver = session.isExpired || isCancelled(answered.error)
    if (answered.kind !== 'unclear' || isOver || !told.isDone) return answered
    return (await isFound(told.isDone)) ? new Outcome<Value>('done') : answered
  })
  if (session.ending.aborted) return new Outcome('unclear')
  const message = isCancelled(outcome.error) ? '' : messageFor(outcome, told)
  if (message) showStatusToast(outcome.isDone ? 'success' : 'error', message)
  return outcome
}

async function outcomeOf<Value>(call: () => Promise<Value>) {
  try {
    return new Outcome('done', await call())
  } catch (error) {
    Logger.info('send', error)
    return Outcome.of<Value>(error)
  }
}

async function isFound(isDone: NonNullable<Told<unknown>['isDone']>) {
  const asking = new AbortController()
  try {
    return await inTime(isDone(asking.signal), 10_000)
  } catch (error) {
    Logger.info('send', error)
    return false
  } finally {
    asking.abort()
  }
}

function messageFor<Value>({ kind, value, refusal, error }: Outcome<Value>, told: Told<Value>) {
  const { success, failure, about } = told
  if (kind === 'done') return typeof success === 'function' ? success(value) : success
  if (kind !== 'unclear') return wordsOf(failure, refusal)
  const unclear = told.unclear?.(error) ?? translate(about ? 'maybe_done' : 'maybe_sent')
  return about ? `${unclear}\n${about}` : unclear
}

/** A function where the service's own words are shown; it is given null when the call was not refused. */
export type FailureWords = string | ((refusal: Refusal | null) => string)

export const wordsOf = (failure: FailureWords, refusal: Refusal | null) =>
  typeof failure === 'string' ? failure : failure(refusal)

/** What people are told. An empty text is not shown: for what the screen tells itself. */
export interface Told<Value> {
  readonly success: string | ((value: Value | null) => string)
  /** When it was refused, or when the device was offline. */
  readonly failure: FailureWords
  /**
   * Looks at the bank, after an unclear outcome, for exactly what was asked for. It has 10 seconds. Without it people
   * have to find out themselves.
   */
  isDone?(signal: AbortSignal): Promise<boolean>
  /** Names what was to be changed, when nobody knows whether it was. */
  readonly about?: string
  /** In place of the usual words then. */
  unclear?(error: unknown): string
}
