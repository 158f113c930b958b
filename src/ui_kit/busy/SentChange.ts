import { equal } from '../../models/equality'
import { Outcome } from '../../network/Outcome'
import { inTime } from '../../platform/inTime'
import { isCancelled } from '../../platform/isCancelled'
import { Logger } from '../../platform/Logger'
import { perSession, SessionStore } from '../../state/Session'
import { navigation } from '../navigator/NavigationService'
import { toasts } from '../toasts/toasts'
import type { Told } from './send'

/** The changes whose answer was lost. The bank may have them, or may still get them. */
const unconfirmedChanges = perSession(() => new Set<SentChange>())

/**
 * A change that `send` sends to the bank. If its answer is lost, the change is remembered. When people press the button again,
 * the bank is asked first whether it has the change, so that it doesn't get it twice.
 */
export class SentChange {
  /** The message that asks people to check. */
  toastId = 0
  readonly #unconfirmed = unconfirmedChanges()
  #isDone: Look<boolean> | undefined

  private constructor(
    private readonly request: unknown,
    private readonly about: string | undefined,
    private readonly form: number | undefined,
  ) {}

  /** The remembered change if this one was sent before, otherwise a new one. */
  static of(request: unknown, { about, count }: Told<never>) {
    // People who add the same thing again from a new form want it twice.
    const form = count && navigation.state.layers.at(-1)?.id
    const former = [...unconfirmedChanges()].find(
      (each) => each.form === form && each.about === about && equal(each.request, request),
    )
    return former ?? new SentChange(request, about, form)
  }

  async send<Value>(call: () => Promise<Value>, { count, isDone }: Told<Value>): Promise<Outcome<Value>> {
    const session = SessionStore.current
    // What the bank has already is counted once, before the first try.
    this.#isDone = count ? (this.#isDone ?? (await oneMore(count))) : isDone
    if (this.#unconfirmed.has(this)) {
      const found = await this.#find<Value>()
      if (found) return found
    }

    const outcome = await outcomeOf(call)
    if (outcome.kind === 'unclear') this.#unconfirmed.add(this)
    const hasSessionEnded = session.isExpired || isCancelled(outcome.error)
    if (outcome.isDone || hasSessionEnded || !this.#unconfirmed.has(this)) return outcome
    // After a refusal too: the bank may refuse the second try because the first one has arrived.
    const found = await this.#find<Value>()
    // An unclear outcome also says what went wrong.
    return found && found.kind !== outcome.kind ? found : outcome
  }

  /** Forgets the change once it is done, and closes the message that asks people to check. */
  settle() {
    this.#unconfirmed.delete(this)
    toasts.close(this.toastId)
  }

  /** Done when the bank has the change, unclear when nobody can tell, and null when the bank doesn't have it. */
  async #find<Value>(): Promise<Outcome<Value> | null> {
    // People may have corrected what they typed after a lost answer. Where the bank has the earlier version, `isDone` may have
    // found only that one.
    const others = [...this.#unconfirmed].filter(
      ({ about, request }) => about === this.about && !equal(request, this.request),
    )
    const [isThere, ...areOthersThere] = await Promise.all([this, ...others].map((each) => each.#isThere()))
    if (isThere === false) return null
    const isCertain = isThere && areOthersThere.every((isOtherThere) => isOtherThere === false)
    return new Outcome<Value>(isCertain ? 'done' : 'unclear')
  }

  /** Null when the bank can't be reached. */
  async #isThere() {
    if (!this.#isDone) return false
    const { kind, value } = await ask(this.#isDone, 10_000)
    // Some services refuse to answer when they have nothing.
    return kind === 'done' || kind === 'refused' ? value === true : null
  }
}

type Look<Answer> = (signal: AbortSignal) => Promise<Answer>

/** Tells later whether there is one more than now. */
async function oneMore(count: Look<number>): Promise<Look<boolean>> {
  let { value: before } = await ask(count, 3000)
  return async (signal) => {
    const now = await count(signal)
    // The bank didn't tell at first.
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
