import { Outcome } from '../../network/Outcome'
import type { Refusal } from '../../network/refusalOf'
import { inTime } from '../../platform/inTime'
import { isCancelled } from '../../platform/isCancelled'
import { Logger } from '../../platform/Logger'
import { perSession, SessionStore } from '../../state/Session'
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
 *     changed: () => eventBus.fire(new DocumentsChanged(id)),
 *     about: title,
 *   })
 *   if (isDone) close()
 *
 * `call` is the one call that changes it: what has to be asked before goes through `lookUp`. Whoever presses again after
 * an unclear outcome doesn't send it twice: the bank is asked first whether it has it.
 */
export async function send<Value>(call: () => Promise<Value>, told: Told<Value>): Promise<Outcome<Value>> {
  const session = SessionStore.current
  const outcome = await whileBusy(() => attempt(call, told))
  if (session.ending.aborted) return new Outcome('unclear')
  if (outcome.isDone || outcome.kind === 'unclear') told.changed?.(outcome.isDone)
  const message = isCancelled(outcome.error) ? '' : messageFor(outcome, told)
  if (message) showStatusToast(outcome.isDone ? 'success' : 'error', message)
  return outcome
}

async function attempt<Value>(call: () => Promise<Value>, told: Told<Value>): Promise<Outcome<Value>> {
  const session = SessionStore.current
  const { count } = told
  const name = `${told.success}\n${told.about}\n${JSON.stringify(told.content)}`
  const tries = openTries()
  const former = tries.get(name)
  const before = count ? (former ?? (await look(count))) : 0
  if (before === null) return new Outcome('notSent')
  const isDone = count ? async (signal: AbortSignal) => (await count(signal)) > before : told.isDone

  if (isDone && former !== undefined) {
    const isThere = await look(isDone)
    if (isThere === null) return new Outcome('unclear')
    tries.delete(name)
    if (isThere) return new Outcome('done')
  }
  const answered = await outcomeOf(call)
  const isOver = session.isExpired || isCancelled(answered.error)
  if (answered.kind !== 'unclear' || isOver || !isDone) return answered
  if (await look(isDone)) return new Outcome('done')
  // Without a name another one would pass for it.
  if (told.about !== undefined) tries.set(name, before)
  return answered
}

/** What nobody knows the outcome of, by what it would tell, with what was counted before its first try. */
const openTries = perSession(() => new Map<string, number>())

async function outcomeOf<Value>(call: () => Promise<Value>) {
  try {
    return new Outcome('done', await call())
  } catch (error) {
    Logger.info('send', error)
    return Outcome.of<Value>(error)
  }
}

/** Null when the bank doesn't tell. */
async function look<Found>(ask: (signal: AbortSignal) => Promise<Found>) {
  const asking = new AbortController()
  try {
    return await inTime(ask(asking.signal), 10_000)
  } catch (error) {
    Logger.info('send', error)
    return null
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
  /**
   * In place of `isDone` where the bank may have the same already: how many there are of exactly that. It is asked before
   * the first try, too; one more is the new one.
   */
  count?(signal: AbortSignal): Promise<number>
  /**
   * Lets the lists and figures know that this changes, or may have changed when it isn't known to be done. Not called when
   * it was refused or not sent.
   */
  changed?(isDone: boolean): void
  /** Names what was to be changed, when nobody knows whether it was. */
  readonly about?: string
  /** What goes out, where the person can change it before pressing again: then it is another one. */
  readonly content?: unknown
  /** In place of the usual words then. */
  unclear?(error: unknown): string
}
