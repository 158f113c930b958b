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
 * haven't read.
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
  const { textId } = detail
  const askFiles = (known: readonly string[]) => {
    const files = new SignRepository().getDetailAttachments({ textId, isBefore: false })
    // If the files can't be loaded, only the text is checked.
    return inTime(files, 10_000).then(namesIn, () => known)
  }
  const namesSeen = files && namesIn(files)
  const [details, names] = await Promise.all([checkTurn(type, [textId]), namesSeen && askFiles(namesSeen)])
  const [now] = details
  const isOther =
    !sameWords([now?.title, now?.description], [detail.title, detail.description]) ||
    // If the numbers of the files differ, load the files again. Numbers that change each time don't mean new files.
    (names && !sameWords(names, namesSeen) && sameWords(await askFiles(names), names))
  if (isOther) throw refusal('4002', 'changed_meanwhile')
  return details
}

const namesIn = (files: DetailFileAttach) => filesOf(files).map(numberAndName).toSorted()

/** Identifies a file. A signature may change its path and size, but only a new file has other numbers. */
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
