import { ResponseCommon } from './envelopes'
import { RequestException } from './RequestException'

/** What a service said when it refused a call: `refusalOf(error)?.code === '4006'`. Null for everything else. */
export function refusalOf(error: unknown): Refusal | null {
  const hasErrorStatus = error instanceof RequestException && error.reply?.status === 400
  const reply = hasErrorStatus ? ResponseCommon.parse(error.message) : (error as Error | null)?.cause
  if (!(reply instanceof ResponseCommon) || !reply.errorCode || reply.isSuccess) return null
  return { code: reply.errorCode, message: reply.message, hasErrorStatus, reply }
}

export interface Refusal {
  /** Never "000". */
  readonly code: string
  /** For the person; "" where the service says nothing. */
  readonly message: string
  /** Whether the reply had the status 400; 200 otherwise. */
  readonly hasErrorStatus: boolean
  /** Its `data` may say more. */
  readonly reply: ResponseCommon
}
