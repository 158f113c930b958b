import { DeviceTable } from '../DeviceTable'
import type { PushMessage } from '../PushService'

// The data that the push worker and the pages of the application exchange. The worker and a page can have different
// versions. So you can add to these types, but never change the meaning of existing values.

/** The person who may read the content of messages on this device. */
export interface PushReceiver {
  /** The person who has signed in last. Null after a sign-out. */
  readonly employeeId: number | null
  /** Shown to everybody else instead of the message, in the language of the page. */
  readonly hint: string
}

/** The worker sends this to a page. If no visible page answers to `received`, the device shows the message. */
export type PushNews =
  | { readonly kind: 'received'; readonly message: Pick<PushMessage, 'data' | 'notification'> }
  | { readonly kind: 'tapped' }

/**
 * Each table has a single entry, with the key `only`. `tappedPush` keeps the data of the last tapped message until a
 * page takes them.
 */
export const pushReceiver = new DeviceTable<PushReceiver>('push-receiver')
export const tappedPush = new DeviceTable<PushMessage['data']>('push-tapped')
export const only = 'only'
