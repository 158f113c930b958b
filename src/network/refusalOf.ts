import { ResponseCommon } from './envelopes'
import { RequestException } from './RequestException'

/**
 * Returns what a service said when it refused a call, or null for any other error: `refusalOf(error)?.code === '4006'`.
 */
export function refusalOf(error: unknown): Refusal | null {
  const hasErrorStatus = error instanceof RequestException && error.reply?.status === 400
  const reply = hasErrorStatus ? ResponseCommon.parse(error.message) : (error as Error | null)?.cause
  if (!(reply instanceof ResponseCommon) || !reply.errorCode || reply.isSuccess) return null
  return { code: reply.errorCode, message: reply.message, hasErrorStatus, reply }
}

export interface Refusal {
  /** Never "000", which means success. */
  readonly code: string
  /** The message for the person. "" if the service sent none. */
  readonly message: string
  /** Whether the reply had the status 400. All other refusals have the status 200. */
  readonly hasErrorStatus: boolean
  /** The whole reply. Its `data` may contain details. */
  readonly reply: ResponseCommon
}
