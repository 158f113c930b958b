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
 * The bank takes a signature for whatever is the person's turn. Once another device has done what is asked for here, that is
 * something else, which nobody has looked at. So nothing goes out before the bank has told where each text stands. It belongs
 * to the call: after a lost answer `send` first looks whether that has counted.
 */
export async function checkTurn(type: number, textIds: readonly number[]) {
  const { employeeId } = SessionStore.current.user
  const sign = new SignRepository()
  const asking = new AbortController()
  const looks = textIds.map((textId) => sign.getSignDetail({ textId, isBefore: false }, asking.signal))
  // Nobody waits for the others once one has failed.
  void Promise.allSettled(looks)
  const details: DetailSignModel[] = []
  try {
    for (const look of looks) {
      // Of many the last ones come later. As long as one follows the other, the bank is at work.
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

/** Its author may have sent it again meanwhile: what counts is the text that the person has read, with its files. */
export async function checkShown({ detail, files, type }: TextToSign) {
  const { textId } = detail
  const askFiles = (known: readonly string[]) => {
    const files = new SignRepository().getDetailAttachments({ textId, isBefore: false })
    // Where nobody can tell, the text alone has to do.
    return inTime(files, 10_000).then(namesIn, () => known)
  }
  const namesSeen = files && namesIn(files)
  const [details, names] = await Promise.all([checkTurn(type, [textId]), namesSeen && askFiles(namesSeen)])
  const [now] = details
  const isOther =
    !sameWords([now?.title, now?.description], [detail.title, detail.description]) ||
    // Numbers that a service gives anew each time tell nothing.
    (names && !sameWords(names, namesSeen) && sameWords(await askFiles(names), names))
  if (isOther) throw refusal('4002', 'changed_meanwhile')
  return details
}

const namesIn = (files: DetailFileAttach) => filesOf(files).map(numberAndName).toSorted()

/** A signature may change the path and the size of a file. One that takes its place has another number. */
const numberAndName = ({ textAttachId, attachId, attachmentId, name }: FileModel) =>
  `${textAttachId} ${attachId} ${attachmentId} ${name}`

/** What the bank refuses, and a device without a connection, tell it themselves. */
function tellSilence(error: unknown): never {
  const { kind } = Outcome.of(error)
  throw kind === 'refused' || kind === 'notSent' ? error : refusal('408', 'nothing_sent')
}

const refusal = (errorCode: string, message: TextKey, which = '') =>
  refusedWith(new SignErrorDataMessage({ errorCode, message: `${translate(message)}${which}` })).error
