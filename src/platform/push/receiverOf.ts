import type { PushMessage } from '../PushService'

/**
 * The `employeeId` of the one person who may read a message; without it everybody may, and nobody where it can't be read.
 * It is read by itself: the rest of the message can be newer than what reads it.
 */
export function receiverOf({ body }: PushMessage['data']): number | 'nobody' | undefined {
  try {
    return JSON.parse(body ?? '{}').receiver_id
  } catch {
    return 'nobody'
  }
}
