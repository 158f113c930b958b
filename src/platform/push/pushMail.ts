import { DeviceTable } from '../DeviceTable'
import type { PushMessage } from '../PushService'

// What the worker that receives push messages and the application's pages tell each other. They can be of different
// versions, so all of this may grow, but nothing changes its meaning.

/** Who may read on this device what a message says. */
export interface PushReceiver {
  /** Of the person who signed in last; null after a sign-out. */
  readonly employeeId: number | null
  /** What stands in place of everything else, in the language of the page. */
  readonly hint: string
}

/** From the worker to a page. One in front of the person answers what was received, or the device shows it. */
export type PushNews =
  | { readonly kind: 'received'; readonly message: Pick<PushMessage, 'data' | 'notification'> }
  | { readonly kind: 'tapped' }

/** Each has one entry: the receiver, and the data of the message that was tapped last, until a page takes it. */
export const pushReceiver = new DeviceTable<PushReceiver>('push-receiver')
export const tappedPush = new DeviceTable<PushMessage['data']>('push-tapped')
export const only = 'only'
