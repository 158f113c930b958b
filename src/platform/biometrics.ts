/** How a device knows its owner, and what it hands out to nobody else. Everything stands under a person's name. */
export interface BiometricService {
  /** What has been enrolled: "strong", "weak", or "any" where the device doesn't tell. */
  enrolledClasses(): Promise<readonly string[]>
  /** False where finger and face can be checked, but no text can be kept behind them. */
  keepsTexts(): Promise<boolean>
  /** Asks for finger or face. False when that led to nothing, for whatever reason. */
  authenticate(person: string): Promise<boolean>

  /** The text, after the same check only. */
  unlock(person: string): Promise<string | null>
  has(person: string): Promise<boolean>
  /** Asks the person when there is no text yet, and may then keep nothing. A changed text needs no question. */
  write(person: string, text: string): Promise<void>
  delete(person: string): Promise<void>
}

/** Null where the device can't check anybody. */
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
  // Plain http has no passkeys, and neither has an address of digits.
  if (!('PublicKeyCredential' in globalThis) || /^[\d.]+$|:/.test(location.hostname)) return null
  if (!(await PublicKeyCredential.isUserVerifyingPlatformAuthenticatorAvailable())) return null
  return (await import('./passkeys')).passkeyBiometrics
}
