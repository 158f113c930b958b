/** A service does not let the person in. */
export class SignInRefused extends Error {
  constructor(
    readonly code: string,
    /** What the service says to the person, if it says anything. */
    message = '',
  ) {
    super(message)
    this.name = 'SignInRefused'
  }
}
