import { ResponseCommon, type SignErrorDataMessage } from '../../network/envelopes'
import { Outcome } from '../../network/Outcome'

/** Makes a refusal for a signature that failed although no call was refused, for example on the person's device. */
export function refusedWith(said: SignErrorDataMessage): Outcome<SignErrorDataMessage> {
  const { errorCode, message } = said
  const reply = new ResponseCommon({ errorCode, message, data: said.toJson() })
  return new Outcome<SignErrorDataMessage>('refused', null, new Error(message, { cause: reply }))
}
