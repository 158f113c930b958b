import { ResponseCommon, type SignErrorDataMessage } from '../../network/envelopes'
import { Outcome } from '../../network/Outcome'

/** For a signature that was refused later, or otherwise than by the answer of its call. */
export function refusedWith(said: SignErrorDataMessage): Outcome<SignErrorDataMessage> {
  const { errorCode, message } = said
  const reply = new ResponseCommon({ errorCode, message, data: said.toJson() })
  return new Outcome<SignErrorDataMessage>('refused', null, new Error(message, { cause: reply }))
}
