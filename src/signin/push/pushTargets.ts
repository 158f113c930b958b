import { Logger } from '../../platform/Logger'
import type { ParleyItem } from '../../services/parley/ParleyItem'
import type { SignListToOpen } from '../../shared/signlists/SignListToOpen'
import { SessionStore } from '../../state/Session'
import { LoadingOverlay } from '../../ui_kit/busy/LoadingOverlay'
import { translate } from '../../ui_kit/texts/LanguageController'
import { showErrorToast } from '../../ui_kit/toasts/toasts'

/** What push messages open. `src/app` has the table. One that gives false has not opened it. */
export interface PushTargets {
  signDetail(text: TextToSign): unknown
  signList(list: SignListToOpen): unknown
  /** The document is known by its id only. */
  transferredDocument(documentId: number): unknown
  documentList(): unknown
  /** The sibling product, in its place on the main screen. */
  parley(item: ParleyItem): unknown
  /** One item of it, over the present page. */
  parleyItem(item: ParleyItem): unknown
  meetingRecord(recordId: number): unknown
  /** Phones don't show the record. */
  meetingRecordNotice(): unknown
  reportNote(report: { readonly reportId: number; readonly reportDate: string }): unknown
  mission(mission: { readonly id: number; readonly indexTabSelected: 1 | 2 }): unknown
  signConfirmation(text: TextToConfirm): unknown
  signVerification(request: RequestToVerify & { readonly isMultiSign: number }): unknown
  sealVerification(request: RequestToVerify): unknown
}

interface TextToSign {
  readonly textId: number
  /** Of the signing detail. */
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

/** A target with what it is handed, and how many milliseconds later. */
export type PushDestination = {
  [Name in keyof PushTargets]: {
    readonly target: Name
    readonly value: Parameters<PushTargets[Name]>[0]
    readonly wait: number
  }
}[keyof PushTargets]

let load: () => Promise<PushTargets>

/** The table is loaded with the first message that is opened. */
export function providePushTargets(loader: typeof load) {
  load = loader
}

/** False when it did not open: without a connection, or since the person stays where they are. */
export async function openPushTarget({ target, value }: PushDestination): Promise<boolean> {
  const { ending } = SessionStore.current
  const isOffline = globalThis.navigator?.onLine === false
  const targets = isOffline ? null : await load().catch((error) => Logger.info('PushService', error))
  // Over something else nobody would know what a signature that is still on its way was for, or see why it failed.
  await LoadingOverlay.ended()
  if (ending.aborted) return false
  if (!targets) {
    showErrorToast(translate('message_not_opened'))
    return false
  }
  const open = targets[target] as (given: unknown) => unknown
  return (await open(value)) !== false
}
