import { sameWords } from '../../../models/sameWords'
import { SignErrorDataMessage } from '../../../network/envelopes'
import { Outcome } from '../../../network/Outcome'
import { inTime } from '../../../platform/inTime'
import type { DetailFileAttach } from '../../../services/files/DetailFileAttach'
import type { FileModel } from '../../../services/files/FileModel'
import type { DetailSignModel } from '../../../services/sign/DetailSignModel'
import { refusedWith } from '../../../services/sign/refusedWith'
import { SignRepository } from '../../../services/sign/SignRepository'
import { filesOf } from '../../../shared/signtext/filesOf'
import { hasMovedOn } from '../../../shared/signtext/isInCharge'
import type { TextToSign } from '../../../shared/signtext/TextToOpen'
import { SessionStore } from '../../../state/Session'
import type { TextKey } from '../../../ui_kit/texts/keys'
import { translate } from '../../../ui_kit/texts/LanguageController'

/**
 * Checks that the texts still wait for the same step of the person, and returns the texts as they are now. If people
 * have already done this step on another device, the bank would accept the signature for their next step, which they
 * haven't read. Titles aren't compared here, because lists may write them differently than the text itself.
 *
 * Call this inside the `call` for `send`. After a lost answer, `send` first finds out whether the signature arrived.
 * Otherwise this check would refuse a text that was just signed.
 */
export async function checkTurn(type: number, textIds: readonly number[]) {
  const { employeeId } = SessionStore.current.user
  const sign = new SignRepository()
  const asking = new AbortController()
  const looks = textIds.map((textId) => sign.getSignDetail({ textId, isBefore: false }, asking.signal))
  // If one call fails, the others aren't awaited any more. This handles their errors.
  void Promise.allSettled(looks)
  const details: DetailSignModel[] = []
  try {
    for (const look of looks) {
      // With many texts, the last answers come late. So the time limit counts from the previous answer.
      const detail = await inTime(look, 10_000).catch(tellSilence)
      details.push(detail)
      if (!hasMovedOn(type, detail, employeeId)) continue
      const which = textIds.length > 1 ? `\n${detail.textId} - ${detail.title}` : ''
      throw refusal('4001', 'handled_meanwhile', which)
    }
    return details
  } finally {
    asking.abort()
  }
}

/**
 * Like `checkTurn`, but also checks that the text and its files are still what the person has read. The author may have
 * sent a new version.
 */
export async function checkShown({ detail, files, type }: TextToSign) {
  const { textId, title, description } = detail
  const [details, hasNewFiles] = await Promise.all([
    checkTurn(type, [textId]),
    files && hasOtherFiles(textId, namesIn(files)),
  ])
  const [now] = details
  const isSameText = sameWords([now?.title, now?.description], [title, description])
  if (hasNewFiles || !isSameText) throw refusal('4002', 'changed_meanwhile')
  return details
}

/**
 * Whether the text's files differ from those that the person has seen. If they can't be loaded, only the text is
 * checked.
 */
async function hasOtherFiles(textId: number, namesSeen: readonly string[]) {
  const load = () =>
    inTime(new SignRepository().getDetailAttachments({ textId, isBefore: false }), 10_000).then(namesIn)
  const names = await load().catch(() => namesSeen)
  if (sameWords(names, namesSeen)) return false
  // The service may return different ids each time, although the files are the same. So compare two answers.
  return sameWords(await load().catch(() => names), names)
}

const namesIn = (files: DetailFileAttach) => filesOf(files).map(numberAndName).toSorted()

/**
 * Identifies a file by its ids and its name. A signature may change its path and size, but only a new file has
 * different ids.
 */
const numberAndName = ({ textAttachId, attachId, attachmentId, name }: FileModel) =>
  `${textAttachId} ${attachId} ${attachmentId} ${name}`

/**
 * Tells people that nothing was sent, because the bank didn't answer. A refusal and a missing connection have messages
 * of their own.
 */
function tellSilence(error: unknown): never {
  const { kind } = Outcome.of(error)
  throw kind === 'refused' || kind === 'notSent' ? error : refusal('408', 'nothing_sent')
}

const refusal = (errorCode: string, message: TextKey, which = '') =>
  refusedWith(new SignErrorDataMessage({ errorCode, message: `${translate(message)}${which}` })).error
