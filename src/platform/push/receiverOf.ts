import type { PushMessage } from '../PushService'

/**
 * The `employeeId` of the one person who may read a message; without it everybody may. It is read by itself: the rest of
 * the message can be newer than what reads it.
 */
export function receiverOf({ body }: PushMessage['data']): number | undefined {
  try {
    return JSON.parse(body ?? '{}').receiver_id
  } catch {
    return undefined
  }
}
