import { ResponseCommon, type SignErrorDataMessage } from '../../network/envelopes'
import { Outcome } from '../../network/Outcome'

/** Returns a refusal that wasn't the answer to the call, because the signature was refused later or in another way. */
export function refusedWith(said: SignErrorDataMessage): Outcome<SignErrorDataMessage> {
  const { errorCode, message } = said
  const reply = new ResponseCommon({ errorCode, message, data: said.toJson() })
  return new Outcome<SignErrorDataMessage>('refused', null, new Error(message, { cause: reply }))
}
