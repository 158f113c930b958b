import type { SignConfiguration } from '../../services/sign/SignConfiguration'
import { SignRepository } from '../../services/sign/SignRepository'
import { Loaded } from '../../state/Loaded'
import { SessionStore } from '../../state/Session'

/**
 * What signers may answer. The first list asks for it; `await signOptions().show()` where nobody may have seen a
 * list yet. After a refusal that asks again.
 */
export const signOptions = () =>
  SessionStore.current.keep(
    signOptions,
    () =>
      new Loaded<readonly SignConfiguration[]>((_, signal) => new SignRepository().getSignOptions(signal)),
  )
