import { ResponseCommon } from './envelopes'
import { RequestException } from './RequestException'

/** What a service says to the person about its refusal. Only one with the status 400 tells, the others give "". */
export const refusalMessage = (error: unknown) =>
  error instanceof RequestException && error.reply?.status === 400
    ? ResponseCommon.parse(error.message).message
    : ''
