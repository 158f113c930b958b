/** A service does not let the person in. */
export class SignInRefused extends Error {
  constructor(
    readonly code: string,
    /** What a service says about it that knows the person already; it may say "". */
    readonly reason: string | null = null,
  ) {
    super(reason ?? '')
    this.name = 'SignInRefused'
  }
}
