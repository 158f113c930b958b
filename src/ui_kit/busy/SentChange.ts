import { equal } from '../../models/equality'
import { Outcome } from '../../network/Outcome'
import { inTime } from '../../platform/inTime'
import { isCancelled } from '../../platform/isCancelled'
import { Logger } from '../../platform/Logger'
import { drafts } from '../../state/drafts'
import { type Session, SessionStore } from '../../state/Session'
import { navigation } from '../navigator/NavigationService'
import { toasts } from '../toasts/toasts'
import type { Told } from './send'

/**
 * Returns the changes whose answer was lost. The bank may have them, or may still get them. They are kept with the
 * drafts: if the session expires, people find their input again and may send it a second time.
 */
function unconfirmedChanges() {
  const changes = (drafts().get(unconfirmed) as Set<SentChange> | undefined) ?? new Set()
  drafts().set(unconfirmed, changes)
  return changes
}

const unconfirmed = 'unconfirmed changes'

/**
 * A change that `send` sends to the bank. If its answer is lost, the change is remembered. When people press the button
 * again, `send` first asks the bank whether it has the change, so that nothing is changed twice.
 */
export class SentChange {
  /** The toast that asks people to check whether the change was made. 0 if there is none. */
  toastId = 0
  readonly #unconfirmed = unconfirmedChanges()
  /** Whether the session expired while the form was open. People then find their input in a new form. */
  #isInterrupted = false
  #isDone: Look<boolean> | undefined

  private constructor(
    private readonly request: unknown,
    private readonly about: string | undefined,
    private readonly form: number | undefined,
  ) {}

  /** Returns the remembered change if the same one was sent before, otherwise a new one. */
  static of(request: unknown, { about, count }: Told<never>) {
    // A change with `count` adds something. People who add it again from a new form want it twice, unless an expired
    // session has interrupted them.
    const form = count && navigation.state.layers.at(-1)?.id
    const isSameForm = (each: SentChange) => each.form === form || each.#isInterrupted
    const former = [...unconfirmedChanges()].find(
      (each) => isSameForm(each) && each.about === about && equal(each.request, request),
    )
    return former ?? new SentChange(request, about, form)
  }

  async send<Value>(call: () => Promise<Value>, { count, isDone }: Told<Value>): Promise<Outcome<Value>> {
    const session = SessionStore.current
    // Before the first try, count the entries that the bank already has.
    this.#isDone = count ? (this.#isDone ?? (await oneMore(count))) : isDone
    if (this.#unconfirmed.has(this)) {
      const found = await this.#find<Value>()
      if (found) return found
    }

    const outcome = await outcomeOf(call)
    if (outcome.kind === 'unclear') this.#remember(session)
    const hasSessionEnded = session.isExpired || isCancelled(outcome.error)
    if (outcome.isDone || hasSessionEnded || !this.#unconfirmed.has(this)) return outcome
    // Ask the bank even after a refusal: it may refuse the second try because the first one has arrived.
    const found = await this.#find<Value>()
    // If `found` and `outcome` are both unclear, return `outcome`, because it also contains the error.
    return found && found.kind !== outcome.kind ? found : outcome
  }

  #remember(session: Session) {
    this.#unconfirmed.add(this)
    session.own(() => {
      this.#isInterrupted = navigation.state.layers.some(({ id }) => id === this.form)
    })
  }

  /** Called when the bank has the change. Closes the message that asked people to check whether it was made. */
  settle() {
    this.#unconfirmed.delete(this)
    toasts.close(this.toastId)
  }

  /** Returns "done" if the bank has the change, null if it doesn't, and "unclear" if nobody can tell. */
  async #find<Value>(): Promise<Outcome<Value> | null> {
    // People may have corrected their input after a lost answer. Then `isDone` may have found the earlier version
    // instead of this one.
    const others = [...this.#unconfirmed].filter(
      ({ about, request }) => about === this.about && !equal(request, this.request),
    )
    const [isThere, ...areOthersThere] = await Promise.all([this, ...others].map((each) => each.#isThere()))
    if (isThere === false) return null
    const isCertain = isThere && areOthersThere.every((isOtherThere) => isOtherThere === false)
    return new Outcome<Value>(isCertain ? 'done' : 'unclear')
  }

  /** Whether the bank has this change. Null if the bank can't be reached. */
  async #isThere() {
    if (!this.#isDone) return false
    const { kind, value } = await ask(this.#isDone, 10_000)
    // A refusal means that the change isn't there, because some services refuse to answer if they have no entries.
    return kind === 'done' || kind === 'refused' ? value === true : null
  }
}

type Look<Answer> = (signal: AbortSignal) => Promise<Answer>

/** Counts the entries at the bank, and returns a function that tells later whether there are more. */
async function oneMore(count: Look<number>): Promise<Look<boolean>> {
  let { value: before } = await ask(count, 3000)
  return async (signal) => {
    const now = await count(signal)
    // The first count has failed, so later counts are compared with this one.
    before ??= now
    return now > before
  }
}

async function ask<Answer>(look: Look<Answer>, milliseconds: number) {
  const asking = new AbortController()
  const answer = await outcomeOf(() => inTime(look(asking.signal), milliseconds))
  asking.abort()
  return answer
}

async function outcomeOf<Value>(call: () => Promise<Value>) {
  try {
    return new Outcome('done', await call())
  } catch (error) {
    Logger.info('send', error)
    return Outcome.of<Value>(error)
  }
}
