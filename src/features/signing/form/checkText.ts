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
import { perSession, SessionStore } from '../../../state/Session'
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
      throw refusal('4001', `${translate('handled_meanwhile')}${which}`)
    }
    return details
  } finally {
    asking.abort()
  }
}

/** Its author may have sent it again meanwhile: what counts is the text that the person has read, with its files. */
export async function checkShown({ detail, files, type }: TextToSign) {
  const { textId } = detail
  const askFiles = () => new SignRepository().getDetailAttachments({ textId, isBefore: false })
  const [[now], filesNow] = await Promise.all([
    checkTurn(type, [textId]),
    // Where nobody can tell, the text alone has to do.
    files && inTime(askFiles(), 10_000).catch(() => files),
  ])
  const shown = contentOf(detail, files)
  const told = toldOfChange()
  const shownBefore = told.get(textId) ?? shown
  told.delete(textId)
  // Once it has been shown anew the next press counts, also where a service tells something else each time.
  if (sameWords(contentOf(now, filesNow), shown) || !sameWords(shownBefore, shown)) return
  told.set(textId, shown)
  throw refusal('4002', translate('changed_meanwhile'))
}

/** By the number of a text: what was on the screen when the person was told that there is something else by now. */
const toldOfChange = perSession(() => new Map<number, unknown>())

const contentOf = (detail: DetailSignModel | undefined, files: DetailFileAttach | null) => [
  ...[detail?.title, detail?.description],
  ...(files ? filesOf(files) : []).map(numberAndName).toSorted(),
]

/** A signature may change the path and the size of a file. One that takes its place has another number. */
const numberAndName = ({ textAttachId, attachId, attachmentId, name }: FileModel) =>
  `${textAttachId} ${attachId} ${attachmentId} ${name}`

/** What the bank refuses, and a device without a connection, tell it themselves. */
function tellSilence(error: unknown): never {
  const { kind } = Outcome.of(error)
  throw kind === 'refused' || kind === 'notSent' ? error : refusal('408', translate('nothing_sent'))
}

const refusal = (errorCode: string, message: string) =>
  refusedWith(new SignErrorDataMessage({ errorCode, message })).error
