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
 *     isDone: async (signal) => (await this.documents.getName(change.id, signal)) === change.name,
 *     changed: () => eventBus.fire(new DocumentsChanged(change.id)),
 *     about: title,
 *   })
 *   if (isDone) close()
 *
 * The first is what goes out, whole, with the number of what it is about. When nobody knows what came of it, people are asked
 * to check. So whoever presses again sends the same once more, unless the bank has it by now or can't be asked. The call is
 * the one that changes something: what has to be asked before goes through `lookUp`.
 */
export async function send<Value>(
  request: unknown,
  call: () => Promise<Value>,
  told: Told<Value>,
): Promise<Outcome<Value>> {
  const { about, count, isDone } = told
  const form = count && navigation.state.layers.at(-1)?.id
  const success = messageFor(new Outcome<Value>('done'), told)
  const former = [...openTries()].find(
    (each) => each.form === form && each.about === about && equal(each.request, request),
  )
  const open = former ?? {
    request,
    form,
    about,
    success,
    look: count ?? isDone,
    before: 0,
    othersBefore: new Map(),
    question: 0,
  }
  const outcome = await whileBusy(() => attempt(open, call, told))
  if (outcome.kind !== 'notSent') told.changed?.(outcome.kind)
  const message = isCancelled(outcome.error) ? '' : messageFor(outcome, told)
  const shown = message ? showStatusToast(outcome.isDone ? 'success' : 'error', message) : 0
  if (outcome.isDone) settle(open, told)
  if (outcome.kind === 'unclear') open.question = shown
  return outcome
}

/** Something that went out, and nobody knows what came of it. */
interface OpenTry {
  readonly request: unknown
  /** Only for what is counted: from a new form the same is another one. All else is remembered wherever people go. */
  readonly form: number | undefined
  /** Both are the same for all that is done to one thing to one end, whatever it says. */
  readonly about: string | undefined
  readonly success: string
  /** Finds this one. Where the bank tells what they say, it doesn't find others to the same end. */
  readonly look: Look | undefined
  /** How many like it the bank had: null when it didn't tell. */
  before: number | null
  /** The same, by then, of the others to that end. */
  othersBefore: ReadonlyMap<OpenTry, number | null>
  /** The message that asks people to check. */
  question: number
}

const openTries = perSession(() => new Set<OpenTry>())

async function attempt<Value>(open: OpenTry, call: () => Promise<Value>, { count, isDone }: Told<Value>) {
  const session = SessionStore.current
  const tries = openTries()
  const look = count ?? isDone
  /** What is as wanted before it goes out tells nothing afterwards. */
  const measure = (found: number | null) => (isDone && found ? null : found)
  if (look && tries.has(open)) {
    const { kind, value } = await numberFrom(look)
    // Nobody can be asked. A bank that refuses to tell is there, and proves nothing.
    if (kind === 'unclear' || kind === 'notSent') return new Outcome<Value>('unclear')
    if (await hasCome(open, value)) return new Outcome<Value>('done')
    open.before ??= measure(value)
  } else if (count || othersLike(open).length > 0) {
    // What has come by now is not taken for this one.
    const counted = othersLike(open).map(async (each) => [each, await numberOf(each)] as const)
    const [found, ...others] = await Promise.all([numberOf(open), ...counted])
    open.before = measure(found)
    open.othersBefore = new Map(others)
  }

  const outcome = await outcomeOf(call)
  if (outcome.kind === 'unclear') tries.add(open)
  const isOver = outcome.isDone || session.isExpired || isCancelled(outcome.error)
  if (!look || isOver || !tries.has(open)) return outcome
  // Also after a refusal: the former one may have arrived only now, and this one is refused for it.
  const isThere = await hasCome(open, (await numberFrom(look)).value)
  if (isThere) return new Outcome<Value>('done')
  return isThere === null && outcome.refusal ? new Outcome<Value>('unclear') : outcome
}

/** Null when nobody can tell: what was sent before somebody changed it may have come instead. */
async function hasCome(open: OpenTry, now: number | null) {
  if (now === null || open.before === null) return null
  if (now <= open.before) return false
  const mayHaveCome = othersLike(open).map(async (each) => {
    const before = open.othersBefore.get(each) ?? each.before
    const found = await numberOf(each)
    return found === null || before === null || found > before
  })
  const others = (await Promise.all(mayHaveCome)).filter(Boolean)
  return now > open.before + others.length || null
}

/** The same from another form is as good. */
const othersLike = (open: OpenTry) =>
  [...openTries()].filter((each) => isToSameEnd(each, open) && !equal(each.request, open.request))

const numberOf = async ({ look }: OpenTry) => (look ? (await numberFrom(look, 3000)).value : null)

/** A success answers the question about the same one, and where it sets a state, also about what was changed since. */
function settle(open: OpenTry, { isDone }: Told<never>) {
  const tries = openTries()
  const isSame = ({ about, request }: OpenTry) => about === open.about && equal(request, open.request)
  for (const each of [...tries].filter((each) => isSame(each) || (isDone && isToSameEnd(each, open)))) {
    toasts.close(each.question)
    tries.delete(each)
  }
}

const isToSameEnd = (one: OpenTry, other: OpenTry) =>
  one.about === other.about && one.success === other.success

async function outcomeOf<Value>(call: () => Promise<Value>) {
  try {
    return new Outcome('done', await call())
  } catch (error) {
    Logger.info('send', error)
    return Outcome.of<Value>(error)
  }
}

type Look = (signal: AbortSignal) => Promise<number | boolean>

async function numberFrom(look: Look, milliseconds = 10_000) {
  const asking = new AbortController()
  const found = await outcomeOf(async () => Number(await inTime(look(asking.signal), milliseconds)))
  asking.abort()
  return found
}

function messageFor<Value>({ kind, value, refusal, error }: Outcome<Value>, told: Told<Value>) {
  const { success, failure = usualWords, about } = told
  if (kind === 'done') return typeof success === 'function' ? success(value) : success
  if (kind !== 'unclear') return wordsOf(failure, refusal)
  const unclear = told.unclear?.(error) ?? translate(about ? 'maybe_done' : 'maybe_sent')
  return about ? `${unclear}\n${about}` : unclear
}

/** A function where the service's own words are shown; it is given null when the call was not refused. */
export type FailureWords = string | ((refusal: Refusal | null) => string)

export const wordsOf = (failure: FailureWords, refusal: Refusal | null) =>
  typeof failure === 'string' ? failure : failure(refusal)

const usualWords = (refusal: Refusal | null) =>
  refusal ? refusal.message || translate('unknown') : translate('check_internet')

/** What people are told. An empty text is not shown: for what the screen tells itself. */
export interface Told<Value> {
  readonly success: string | ((value: Value | null) => string)
  /** When it was refused, or when the device was offline. The service's own words unless told. */
  readonly failure?: FailureWords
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
   * Lets the lists and figures know that this changes. When it isn't known to be done they only ask again: it may have
   * changed, or was refused because something else has.
   */
  changed?(kind: 'done' | 'refused' | 'unclear'): void
  /**
   * Names what was to be changed, when nobody knows whether it was. Two things must differ in it: a success answers the questions
   * about its own.
   */
  readonly about?: string
  /** In place of the usual words then. */
  unclear?(error: unknown): string
}
