/** Thrown when a service doesn't let the person in. */
export class SignInRefused extends Error {
  constructor(
    readonly code: string,
    /** Why the service doesn't let the person in, perhaps "". Null if it refused the name or the password. */
    readonly reason: string | null = null,
  ) {
    super(reason ?? '')
    this.name = 'SignInRefused'
  }
}
