import { sessionFiles } from '../../services/files/sessionFiles'
import { SignRepository } from '../../services/sign/SignRepository'
import { eventBus } from '../../state/EventBus'
import { SessionStore } from '../../state/Session'
import { SignListsChangedEvent } from '../signlists/SignListsChangedEvent'

/**
 * For a `send` that changes a text: when nobody knows what came of it, the text is read again.
 *
 *   await send(call, { success, failure, ...foundInText(text, isHandled('signed')) })
 *
 * What isn't there may still come. So the text and its lists are loaded anew, and the message names the text. Of a
 * success they learn from whoever has opened the form.
 */
export const foundInText = ({ textId, title }: NamedText, isThere: IsThere) => ({
  isDone: (signal: AbortSignal) => isThere(readText(textId, signal)),
  changed(isDone: boolean) {
    if (isDone) return
    sessionFiles().clear()
    eventBus.fire(new SignListsChangedEvent(textId))
  },
  about: `${textId} - ${title}`,
})

/** Whether the person's own step says so. Others may have worked on the text meanwhile. */
export const isHandled =
  (how: 'signed' | 'rejected'): IsThere =>
  async (text) => {
    const [detail, signInfo] = await Promise.all([text.detail(), text.signInfo()])
    const wanted = how === 'signed' ? 4 : 2
    const { employeeId } = SessionStore.current.user
    const steps = [...signInfo.approvalSign, ...signInfo.approval, ...signInfo.flashesSign]
    const isOwn =
      detail.promulgateEmp?.employeeId === employeeId ||
      steps.some(({ empVhrId, state }) => empVhrId === employeeId && state === wanted)
    // Who works on a text twice has an older step that says the same.
    return isOwn && detail.stateSign === wanted
  }

export interface NamedText {
  readonly textId: number
  readonly title: string
}

type IsThere = (text: ReturnType<typeof readText>) => Promise<boolean>

function readText(textId: number, signal: AbortSignal) {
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
