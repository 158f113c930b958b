import { sameWords } from '../../models/sameWords'
import type { Outcome } from '../../network/Outcome'
import { sessionFiles } from '../../services/files/sessionFiles'
import type { DigitalSignInfoModel } from '../../services/sign/SignInfoModel'
import { SignRepository } from '../../services/sign/SignRepository'
import { eventBus } from '../../state/EventBus'
import { SessionStore } from '../../state/Session'
import { SignListsChangedEvent } from '../signlists/SignListsChangedEvent'
import { isWaitingIn } from './isInCharge'

/**
 * Options for a `send` that changes a text. After an unclear outcome, `send` loads the text to find out whether it has
 * changed.
 *
 *   await send(request, call, { success, failure, ...foundInText(text, isHandled('signed', text.tabId)) })
 *
 * If the change isn't there, it may still arrive. So the text and its lists reload, and the message names the text.
 * After a success, the caller that opened the form reloads them.
 */
export const foundInText = (text: NamedText, isThere: IsThere, people?: readonly Named[]) => ({
  isDone: (signal: AbortSignal) => isThere(readText(text.textId, signal)),
  ...changing(text, people),
})

/**
 * Options for a `send` that adds its own `isDone` or `count`. `people` are the receivers of the change. `about` names
 * them, so that `send` doesn't take changes for different people for versions of the same change.
 */
export const changing = ({ textId, title }: NamedText, people: readonly Named[] = []) => ({
  changed(kind: Outcome['kind']) {
    if (kind === 'done') return
    sessionFiles().clear()
    eventBus.fire(new SignListsChangedEvent(textId, [], true))
  },
  about: [`${textId} - ${title}`, ...people.map(({ fullName }) => fullName)].join('\n'),
})

/**
 * Like `foundInText`, for a change whose comment the bank doesn't return. An earlier change may look the same, so such
 * changes are counted before and after.
 */
export const countedInText = (text: NamedText, isThere: IsThere) => ({
  count: async (signal: AbortSignal) => Number(await isThere(readText(text.textId, signal))),
  ...changing(text),
})

/**
 * Checks whether the person has signed or rejected the text with this comment, and whether the text no longer waits for
 * them in the list `tabId`. Changes by other people don't matter.
 */
export const isHandled =
  (how: 'signed' | 'rejected', tabId: number, comment?: string): IsThere =>
  async (text) => {
    const [detail, signInfo] = await Promise.all([text.detail(), text.signInfo()])
    const wanted = how === 'signed' ? 4 : 2
    const { employeeId } = SessionStore.current.user
    const steps = [...signInfo.approvalSign, ...signInfo.approval, ...signInfo.flashesSign]
    const isSaid = ({ textComment, hasCommentHidden }: DigitalSignInfoModel) =>
      comment === undefined || hasCommentHidden || sameWords(textComment, comment)
    const isOwn =
      (comment === undefined && detail.promulgateEmp?.employeeId === employeeId) ||
      steps.some((step) => step.empVhrId === employeeId && step.state === wanted && isSaid(step))
    // The person may have an older step with the same comment. So the text must also have left the list.
    return isOwn && !isWaitingIn(tabId, detail, employeeId)
  }

export interface NamedText {
  readonly textId: number
  readonly title: string
}

interface Named {
  readonly fullName: string
}

type IsThere = (text: ReturnType<typeof readText>) => Promise<boolean>

export function readText(textId: number, signal: AbortSignal) {
  const sign = new SignRepository()
  const text = { textId, isBefore: false }
  return {
    detail: () => sign.getSignDetail(text, signal),
    signInfo: () => sign.getSignInfo(text, signal),
    /** The requests for further papers. */
    requests: () => sign.getAdditionalRequestHistory(textId, signal),
    /** The steps of the signers, with their full comments. */
    approvals: () => sign.getWebSignInfo(textId, signal),
  }
}
