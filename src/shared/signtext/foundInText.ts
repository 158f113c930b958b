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
 * For a `send` that changes a text: when nobody knows what came of it, the text is read again.
 *
 *   await send(request, call, { success, failure, ...foundInText(text, isHandled('signed', text.tabId)) })
 *
 * What isn't there may still come. So the text and its lists are loaded anew, and the message names the text. Of a
 * success they learn from whoever has opened the form.
 */
export const foundInText = (text: NamedText, isThere: IsThere, people?: readonly Named[]) => ({
  isDone: (signal: AbortSignal) => isThere(readText(text.textId, signal)),
  ...changing(text, people),
})

/**
 * For one that looks at the text in its own way. Whoever looks for what went to one of the `people` also finds what went to
 * several: so they are named.
 */
export const changing = ({ textId, title }: NamedText, people: readonly Named[] = []) => ({
  changed(kind: Outcome['kind']) {
    if (kind === 'done') return
    sessionFiles().clear()
    eventBus.fire(new SignListsChangedEvent(textId, [], true))
  },
  about: [`${textId} - ${title}`, ...people.map(({ fullName }) => fullName)].join('\n'),
})

/** For one whose words nobody can read there: the text may have been handled before, in other ones. */
export const countedInText = (text: NamedText, isThere: IsThere) => ({
  count: async (signal: AbortSignal) => Number(await isThere(readText(text.textId, signal))),
  ...changing(text),
})

/**
 * Whether the person's own step says so, in these words, and the text no longer waits for them in the list `tabId`. Others may
 * have worked on it meanwhile.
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
    // Who works on a text twice has an older step that says the same.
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
    /** Who has asked for further papers. */
    requests: () => sign.getAdditionalRequestHistory(textId, signal),
    /** The signers' own steps, with all that they said. */
    approvals: () => sign.getWebSignInfo(textId, signal),
  }
}
