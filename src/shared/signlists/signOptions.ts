import type { SignConfiguration } from '../../services/sign/SignConfiguration'
import { SignRepository } from '../../services/sign/SignRepository'
import { Loaded } from '../../state/Loaded'
import { perSession } from '../../state/Session'

/**
 * The answers from which signers can choose. They load with the first list of texts. Call `await signOptions().show()`
 * if people may not have opened a list yet, or after a failure.
 */
export const signOptions = perSession(
  () => new Loaded<readonly SignConfiguration[]>((signal) => new SignRepository().getSignOptions(signal)),
)
