import { DeviceTable } from '../DeviceTable'
import type { PushMessage } from '../PushService'

// What the push worker and the pages of the application tell each other. They can have different versions. So add to
// these types if needed, but never change the meaning of what is there.

/** The person who may read the content of messages on this device. */
export interface PushReceiver {
  /** The person who has signed in last. Null after a sign-out. */
  readonly employeeId: number | null
  /** Shown to everybody else instead of the message, in the language of the page. */
  readonly hint: string
}

/** What the worker sends to a page. A visible page answers `received`, or else the device shows the message. */
export type PushNews =
  | { readonly kind: 'received'; readonly message: Pick<PushMessage, 'data' | 'notification'> }
  | { readonly kind: 'tapped' }

/** Each table has one entry: the receiver, and the data of the message that was tapped last, until a page takes it. */
export const pushReceiver = new DeviceTable<PushReceiver>('push-receiver')
export const tappedPush = new DeviceTable<PushMessage['data']>('push-tapped')
export const only = 'only'
