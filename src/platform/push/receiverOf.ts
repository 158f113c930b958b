import type { PushMessage } from '../PushService'

/**
 * Returns the `employeeId` of the only person who may read a message, or undefined if everybody may. Nobody may read an
 * unreadable message, or a request to sign or seal that names no receiver. The rest of the message isn't read here,
 * because it may be newer than this code.
 */
export function receiverOf({ body }: PushMessage['data']): number | 'nobody' | undefined {
  try {
    const { receiver_id, feature_id } = JSON.parse(body ?? '{}')
    return receiver_id || !isRequest.test(feature_id) ? receiver_id : 'nobody'
  } catch {
    return 'nobody'
  }
}

/** Matches the `feature_id` of requests. "Xác thực" and "xác nhận" mean that people have to confirm something. */
const isRequest = /xac_(thuc|nhan)/i
