import type { PushMessage } from '../PushService'

/**
 * Returns the `employeeId` of the only person who may read a message, or undefined if everybody may. A request to sign
 * or seal without a receiver is for nobody, and neither is an unreadable message. The rest of the message isn't read
 * here, because it may be newer than this code.
 */
export function receiverOf({ body }: PushMessage['data']): number | 'nobody' | undefined {
  try {
    const { receiver_id, feature_id } = JSON.parse(body ?? '{}')
    return receiver_id || !isRequest.test(feature_id) ? receiver_id : 'nobody'
  } catch {
    return 'nobody'
  }
}

/** "Xác thực" and "xác nhận" ask the person to confirm something. */
const isRequest = /xac_(thuc|nhan)/i
