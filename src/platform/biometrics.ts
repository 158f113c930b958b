/**
 * Recognises the owner of the device by finger or face, and stores texts that only the owner can open. `person` is a
 * user name. The device stores one text for each person.
 */
export interface BiometricService {
  /** The kinds of checks that are set up: "strong", "weak", or "any" if the device doesn't tell. */
  enrolledClasses(): Promise<readonly string[]>
  /** Whether the device can protect texts by finger or face. Some devices can only check the person. */
  keepsTexts(): Promise<boolean>
  /** Asks for finger or face. Returns false if the check fails or is cancelled. */
  authenticate(person: string): Promise<boolean>

  /** Asks for finger or face, and returns the stored text. Null if there is none, or the check fails. */
  unlock(person: string): Promise<string | null>
  has(person: string): Promise<boolean>
  /**
   * Stores a text. The first time, this asks for finger or face. Nothing is stored if the check fails or the device
   * can't protect texts. Later changes need no check.
   */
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
