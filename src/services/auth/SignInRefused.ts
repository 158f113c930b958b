/** Thrown when a service doesn't let the person in. */
export class SignInRefused extends Error {
  constructor(
    readonly code: string,
    /**
     * The explanation of the service, perhaps "". Null if the login itself failed, for example because of the password.
     */
    readonly reason: string | null = null,
  ) {
    super(reason ?? '')
    this.name = 'SignInRefused'
  }
}
