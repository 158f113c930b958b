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
 * - unclear: no answer came, so the bank may have renamed it or not. `isDone` asks the bank. If the new name is there, this
 *   counts as done. Otherwise people are asked to check, and the form stays open with what they typed.
 *
 * When people then press the button again, `isDone` asks the bank first, so that it doesn't get the change twice. The same change
 * is recognised by its `request`, which therefore holds all that is sent, with the number of the document.
 *
 * Only the call that changes something belongs here. What has to be fetched before it goes through `lookUp`.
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

/** A function where the service's own words are shown; it is given null when the call was not refused. */
export type FailureWords = string | ((refusal: Refusal | null) => string)

export const wordsOf = (failure: FailureWords, refusal: Refusal | null) =>
  typeof failure === 'string' ? failure : failure(refusal)

const usualWords = (refusal: Refusal | null) =>
  refusal ? refusal.message || translate('unknown') : translate('check_internet')

/** What people are told. An empty text is not shown: for what the screen tells itself. */
export interface Told<Value> {
  readonly success: string | ((value: Value | null) => string)
  /** For a refusal, and for a device that is offline. Without it people read the service's own words. */
  readonly failure?: FailureWords
  /**
   * Asks the bank, after a lost answer, whether it has exactly this change. Without it people have to find out for themselves.
   */
  isDone?(signal: AbortSignal): Promise<boolean>
  /**
   * Takes the place of `isDone` where the bank may have had the same before, such as a comment with the same words. It tells how
   * many there are, before the change is sent and after a lost answer: one more means done.
   */
  count?(signal: AbortSignal): Promise<number>
  /**
   * Lets lists and figures load again. After a refusal too, since somebody else may have changed something, but not when
   * nothing was sent.
   */
  changed?(kind: 'done' | 'refused' | 'unclear'): void
  /** Names what is changed, for people who are asked to check. Two things need two names: their changes are told apart by it. */
  readonly about?: string
  /** Takes the place of the usual words that ask people to check. */
  unclear?(error: unknown): string
}
