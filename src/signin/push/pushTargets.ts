import { Logger } from '../../platform/Logger'
import type { ParleyItem } from '../../services/parley/ParleyItem'
import type { SignListToOpen } from '../../shared/signlists/SignListToOpen'
import { SessionStore } from '../../state/Session'
import { LoadingOverlay } from '../../ui_kit/busy/LoadingOverlay'
import { translate } from '../../ui_kit/texts/LanguageController'
import { showErrorToast } from '../../ui_kit/toasts/toasts'

/**
 * The targets that a push message can open. `src/app/pushTargets.tsx` implements them. They return false if nothing was
 * opened.
 */
export interface PushTargets {
  signDetail(text: TextToSign): unknown
  signList(list: SignListToOpen): unknown
  /** The message contains only the document's id. */
  transferredDocument(documentId: number): unknown
  documentList(): unknown
  /** Parley, on the main screen. */
  parley(item: ParleyItem): unknown
  /** One item of Parley, over the present page. */
  parleyItem(item: ParleyItem): unknown
  meetingRecord(recordId: number): unknown
  /** Phones can't show the record, so they show a notice. */
  meetingRecordNotice(): unknown
  reportNote(report: { readonly reportId: number; readonly reportDate: string }): unknown
  mission(mission: { readonly id: number; readonly indexTabSelected: 1 | 2 }): unknown
  signConfirmation(text: TextToConfirm): unknown
  signVerification(request: RequestToVerify & { readonly isMultiSign: number }): unknown
  sealVerification(request: RequestToVerify): unknown
}

interface TextToSign {
  readonly textId: number
  /** The kind of list that the text is in: see `SignList`. */
  readonly tabId: number | null
  readonly openedFromPush: true
}

interface TextToConfirm {
  readonly textId: number
  readonly title: string
  /** Seconds since 1970. */
  readonly startedAt: number
}

interface RequestToVerify {
  readonly challenge: string
  readonly channel: string
  readonly content: string
  readonly traceId: string
  readonly createDate: string
  readonly certNumber: string | null
}

/** A target, its argument, and how many milliseconds to wait before it opens. */
export type PushDestination = {
  [Name in keyof PushTargets]: {
    readonly target: Name
    readonly value: Parameters<PushTargets[Name]>[0]
    readonly wait: number
  }
}[keyof PushTargets]

let load: () => Promise<PushTargets>

/** Sets how to load the targets. They load when the first message is opened. */
export function providePushTargets(loader: typeof load) {
  load = loader
}

/**
 * Returns false if the target didn't open: there is no connection, or the person didn't want to leave the present page.
 */
export async function openPushTarget({ target, value }: PushDestination): Promise<boolean> {
  const { ending } = SessionStore.current
  const isOffline = globalThis.navigator?.onLine === false
  const targets = isOffline ? null : await load().catch((error) => Logger.info('PushService', error))
  // Wait for a running call, such as a signature. If something else opened before that call has ended, people wouldn't
  // know what its result is about.
  await LoadingOverlay.ended()
  if (ending.aborted) return false
  if (!targets) {
    showErrorToast(translate('message_not_opened'))
    return false
  }
  const open = targets[target] as (given: unknown) => unknown
  return (await open(value)) !== false
}
