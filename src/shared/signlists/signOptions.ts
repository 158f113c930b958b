import type { SignConfiguration } from '../../services/sign/SignConfiguration'
import { SignRepository } from '../../services/sign/SignRepository'
import { Loaded } from '../../state/Loaded'
import { perSession } from '../../state/Session'

/**
 * What signers may answer. The first list asks for it; `await signOptions().show()` where nobody may have seen a
 * list yet. After a refusal that asks again.
 */
export const signOptions = perSession(
  () => new Loaded<readonly SignConfiguration[]>((signal) => new SignRepository().getSignOptions(signal)),
)
