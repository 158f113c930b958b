import type { PushMessage } from '../PushService'

/**
 * The `employeeId` of the one person who may read a message. Without it everybody may, but nobody what asks for a signature or a
 * seal, nor what can't be read. The rest of the message can be newer than what reads it.
 */
export function receiverOf({ body }: PushMessage['data']): number | 'nobody' | undefined {
  try {
    const { receiver_id, feature_id } = JSON.parse(body ?? '{}')
    return receiver_id || !isRequest.test(feature_id) ? receiver_id : 'nobody'
  } catch {
    return 'nobody'
  }
}

/** "Xác thực", "xác nhận": somebody is to confirm it. */
const isRequest = /xac_(thuc|nhan)/i
