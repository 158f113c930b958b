import type { Outcome } from '../../network/Outcome'
import type { Refusal } from '../../network/refusalOf'
import { isCancelled } from '../../platform/isCancelled'
import { translate } from '../texts/LanguageController'
import { showStatusToast } from '../toasts/toasts'
import { SentChange } from './SentChange'
import { whileBusy } from './whileBusy'

/**
 * Sends a change to the bank, and tells people how it went:
 *
 *   const { isDone } = await send(change, () => this.documents.rename(change), {
 *     success: translate('rename_success'),
 *     isDone: async (signal) => (await this.documents.getName(change.id, signal)) === change.name,
 *     changed: () => eventBus.fire(new DocumentsChanged(change.id)),
 *     about: title,
 *   })
 *   if (isDone) close()
 *
 * There are four outcomes:
 *
 * - done: the bank has renamed the document. People read `success`.
 * - refused: the bank says that the document is locked. People read why.
 * - not sent: the device is offline. People are asked to check the connection.
 * - unclear: no answer came. If `isDone` finds the new name at the bank, this counts as done. Otherwise people are
 *   asked to check, and the form stays open with their input.
 *
 * When people press the button again, `isDone` asks first, so that nothing is changed twice. `request` identifies the
 * change. So it must contain everything that is sent, including the id of the document.
 *
 * Pass only the call that changes something. Use `lookUp` to load what this call needs.
 */
export async function send<Value>(
  request: unknown,
  call: () => Promise<Value>,
  told: Told<Value>,
): Promise<Outcome<Value>> {
  const change = SentChange.of(request, told)
  const outcome = await whileBusy(() => change.send(call, told))
  if (outcome.kind !== 'notSent') told.changed?.(outcome.kind)
  const message = isCancelled(outcome.error) ? '' : messageFor(outcome, told)
  const shown = message ? showStatusToast(outcome.isDone ? 'success' : 'error', message) : 0
  if (outcome.isDone) change.settle()
  if (outcome.kind === 'unclear') change.toastId = shown
  return outcome
}

function messageFor<Value>({ kind, value, refusal, error }: Outcome<Value>, told: Told<Value>) {
  const { success, failure = usualWords, about } = told
  if (kind === 'done') return typeof success === 'function' ? success(value) : success
  if (kind !== 'unclear') return wordsOf(failure, refusal)
  const unclear = told.unclear?.(error) ?? translate(about ? 'maybe_done' : 'maybe_sent')
  return about ? `${unclear}\n${about}` : unclear
}

/** Use a function to show the service's own words. It receives null if the call failed without a refusal. */
export type FailureWords = string | ((refusal: Refusal | null) => string)

export const wordsOf = (failure: FailureWords, refusal: Refusal | null) =>
  typeof failure === 'string' ? failure : failure(refusal)

const usualWords = (refusal: Refusal | null) =>
  refusal ? refusal.message || translate('unknown') : translate('check_internet')

/** The messages for people. Use an empty text if the screen already shows the outcome. */
export interface Told<Value> {
  readonly success: string | ((value: Value | null) => string)
  /**
   * Shown after a refusal, or if the device is offline. By default, people read the service's own words, or are asked
   * to check the connection.
   */
  readonly failure?: FailureWords
  /**
   * Asks the bank, after a lost answer, whether it has exactly this change. Without `isDone`, people have to find out
   * for themselves.
   */
  isDone?(signal: AbortSignal): Promise<boolean>
  /**
   * Use this instead of `isDone` if the bank may already have an identical entry, such as a comment with the same
   * words. Returns the number of such entries. Called before the change is sent, and again after a lost answer. One
   * more entry means that the change was made.
   */
  count?(signal: AbortSignal): Promise<number>
  /**
   * Called after a change was sent, so that lists and figures load again. This includes refusals, because somebody else
   * may have changed something.
   */
  changed?(kind: 'done' | 'refused' | 'unclear'): void
  /**
   * Names what is changed, for people who are asked to check. Different things need different names, because `about`
   * also identifies them.
   */
  readonly about?: string
  /** Replaces the usual message that asks people to check. */
  unclear?(error: unknown): string
}
