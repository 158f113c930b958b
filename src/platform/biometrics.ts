/**
 * Recognises the owner of the device by finger or face, and keeps texts that only the owner can open. All of it is
 * stored by the person's name.
 */
export interface BiometricService {
  /** The kinds of checks that are set up: "strong", "weak", or "any" if the device doesn't tell. */
  enrolledClasses(): Promise<readonly string[]>
  /** Whether texts can be stored behind the check. Some devices only check. */
  keepsTexts(): Promise<boolean>
  /** Asks for finger or face. Returns false if the check fails or is cancelled. */
  authenticate(person: string): Promise<boolean>

  /** Returns the text, after the same check. */
  unlock(person: string): Promise<string | null>
  has(person: string): Promise<boolean>
  /** Stores a text. The first time this asks the person, and may store nothing. Later changes don't ask. */
  write(person: string, text: string): Promise<void>
  delete(person: string): Promise<void>
}

/** Null if the device can't check finger or face. */
export async function biometricService(): Promise<BiometricService | null> {
  if (import.meta.env.DEV) {
    const { practiceBiometrics } = await import('./practiceBiometrics')
    if (practiceBiometrics) return practiceBiometrics
  }
  browserService ??= await findBrowserService()
  return browserService
}

let browserService: BiometricService | null = null

async function findBrowserService() {
  // There are no passkeys on plain http, nor for an IP address as host.
  if (!('PublicKeyCredential' in globalThis) || /^[\d.]+$|:/.test(location.hostname)) return null
  if (!(await PublicKeyCredential.isUserVerifyingPlatformAuthenticatorAvailable())) return null
  return (await import('./passkeys')).passkeyBiometrics
}
