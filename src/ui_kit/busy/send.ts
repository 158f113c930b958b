import { equal } from '../../models/equality'
import { Outcome } from '../../network/Outcome'
import type { Refusal } from '../../network/refusalOf'
import { inTime } from '../../platform/inTime'
import { isCancelled } from '../../platform/isCancelled'
import { Logger } from '../../platform/Logger'
import { perSession, SessionStore } from '../../state/Session'
import { navigation } from '../navigator/NavigationService'
import { translate } from '../texts/LanguageController'
import { showStatusToast, toasts } from '../toasts/toasts'
import { whileBusy } from './whileBusy'

/**
 * Makes the bank change something, and always tells how it went:
 *
 *   const { isDone } = await send(change, () => this.documents.rename(change), {
 *     success: translate('rename_success'),
 *     failure: (refusal) => refusal?.message || translate('unknown'),
 *     isDone: async (signal) => (await this.documents.getName(change.id, signal)) === change.name,
 *     changed: () => eventBus.fire(new DocumentsChanged(change.id)),
 *     about: title,
 *   })
 *   if (isDone) close()
 *
 * The first is what goes out, whole, with the number of what it is about. Whoever presses again after an unclear outcome
 * doesn't send the same twice, since the bank is asked first whether it has it. The call is the one that changes
 * something: what has to be asked before goes through `lookUp`.
 */
export async function send<Value>(
  request: unknown,
  call: () => Promise<Value>,
  told: Told<Value>,
): Promise<Outcome<Value>> {
  const session = SessionStore.current
  const outcome = await whileBusy(() => attempt(request, call, told))
  if (session.ending.aborted) return new Outcome('unclear')
  if (outcome.kind !== 'notSent') told.changed?.(outcome.kind)
  tell(outcome, told)
  return outcome
}

async function attempt<Value>(
  request: unknown,
  call: () => Promise<Value>,
  told: Told<Value>,
): Promise<Outcome<Value>> {
  const { isDone, count, seen } = told
  const look = count ?? isDone
  if (!look) return outcomeOf(call)
  const session = SessionStore.current
  const tries = openTries()
  // What adds something may rightly add the same again, from a new form. All else is remembered wherever people go.
  const form = count ? navigation.state.layers.at(-1)?.id : undefined
  const former = [...tries].find((each) => each.form === form && equal(each.request, request))
  const before = count && !former ? await numberOf(count, 3000) : 0
  const open = former ?? { form, request, seen, before, answer: answerTo(told) }
  const isThere = () => hasCome(look, open)

  const hasArrived = former ? await isThere() : false
  if (hasArrived === null) return new Outcome('unclear')
  let outcome = hasArrived ? new Outcome<Value>('done') : await outcomeOf(call)
  if (outcome.kind === 'unclear') tries.add(open)
  const isOver = session.isExpired || isCancelled(outcome.error)
  // Also after a refusal: the former one may have arrived only now, and this one is refused for it.
  if (!outcome.isDone && !isOver && tries.has(open) && (await isThere())) outcome = new Outcome('done')
  if (outcome.isDone) tries.delete(open)
  return outcome
}

/** Something that went out, and nobody knows what came of it. */
interface OpenTry {
  /** Only for what is counted. */
  readonly form: number | undefined
  readonly request: unknown
  readonly seen: unknown
  /** How many like it the bank had: null when it didn't tell. */
  readonly before: number | null
  readonly answer: string
}

const openTries = perSession(() => new Set<OpenTry>())

type Look = (signal: AbortSignal) => Promise<number | boolean>

/** Null when nobody can tell. */
async function hasCome(look: Look, open: OpenTry) {
  const now = await numberOf(look, 10_000)
  if (now === null) return null
  const { before, answer, seen } = open
  if (now <= (before ?? 0)) return false
  if (before === null) return null
  if (seen === undefined) return true
  // What was sent before somebody changed it may have come instead.
  const isLikeIt = (each: OpenTry) => each.answer === answer && equal(each.seen, seen)
  const others = [...openTries()].filter((each) => each !== open && isLikeIt(each))
  return now > before + others.length || null
}

async function outcomeOf<Value>(call: () => Promise<Value>) {
  try {
    return new Outcome('done', await call())
  } catch (error) {
    Logger.info('send', error)
    return Outcome.of<Value>(error)
  }
}

async function numberOf(look: Look, milliseconds: number) {
  const asking = new AbortController()
  try {
    return Number(await inTime(look(asking.signal), milliseconds))
  } catch (error) {
    Logger.info('send', error)
    return null
  } finally {
    asking.abort()
  }
}

function tell<Value>(outcome: Outcome<Value>, told: Told<Value>) {
  const answer = answerTo(told)
  const question = openQuestions().get(answer)
  if (outcome.isDone && question) toasts.close(question)
  const message = isCancelled(outcome.error) ? '' : messageFor(outcome, told)
  if (!message) return
  const id = showStatusToast(outcome.isDone ? 'success' : 'error', message)
  if (outcome.kind === 'unclear' && answer) openQuestions().set(answer, id)
}

/** The messages that nobody knows an outcome, by the success that answers them. */
const openQuestions = perSession(() => new Map<string, number>())

/** What would tell that it is done, and what is: the same for all that was sent for one purpose. */
const answerTo = <Value>(told: Told<Value>) =>
  [messageFor(new Outcome<Value>('done'), told), told.about].filter(Boolean).join('\n')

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
   * Looks at the bank, after an unclear outcome, for exactly what was asked for, where nothing else can have made it so.
   * Without it people have to find out themselves.
   */
  isDone?(signal: AbortSignal): Promise<boolean>
  /**
   * In place of `isDone` where the bank may have the same already: how many there are of exactly that. It is asked before
   * the first try, too; one more is the new one. In a new form the same is another one.
   */
  count?(signal: AbortSignal): Promise<number>
  /**
   * Where the look can't read all of what went out, the part that it reads: of two that differ only in the rest nobody can
   * tell which has come.
   */
  readonly seen?: unknown
  /**
   * Lets the lists and figures know that this changes. When it isn't known to be done they only ask again: it may have
   * changed, or was refused because something else has.
   */
  changed?(kind: 'done' | 'refused' | 'unclear'): void
  /** Names what was to be changed, when nobody knows whether it was. */
  readonly about?: string
  /** In place of the usual words then. */
  unclear?(error: unknown): string
}
