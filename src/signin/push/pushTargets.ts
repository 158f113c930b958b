import type { ParleyItem } from '../../services/parley/ParleyItem'
import type { SignListToOpen } from '../../shared/signlists/SignListToOpen'
import { SessionStore } from '../../state/Session'
import { LoadingOverlay } from '../../ui_kit/busy/LoadingOverlay'

/** What push messages open. `src/app` has the table. */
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

export async function openPushTarget({ target, value }: PushDestination) {
  const { ending } = SessionStore.current
  const open = (await load())[target] as (given: unknown) => unknown
  // Over something else nobody would know what a signature that is still on its way was for, or see why it failed.
  await LoadingOverlay.ended()
  if (!ending.aborted) await open(value)
}
