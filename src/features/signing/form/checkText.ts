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
 * Checks that the person still has to do the same thing with these texts, and returns the texts as they are now. The
 * bank accepts a signature for whatever is the person's turn. If they have already done this step on another device,
 * that is a later step, which they haven't read.
 *
 * Call this inside the call that is given to `send`: after a lost answer, `send` first checks whether the signature has
 * arrived.
 */
export async function checkTurn(type: number, textIds: readonly number[]) {
  const { employeeId } = SessionStore.current.user
  const sign = new SignRepository()
  const asking = new AbortController()
  const looks = textIds.map((textId) => sign.getSignDetail({ textId, isBefore: false }, asking.signal))
  // After one has failed, nothing awaits the others. This handles their errors.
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
    // If the numbers differ, load the files again: numbers that change each time mean nothing.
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
