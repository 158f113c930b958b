/** How a device knows its owner, and what it hands out to nobody else. */
export interface BiometricService {
  /** What the person has enrolled: "strong", "weak", or a class of the device's own. */
  enrolledClasses(): Promise<readonly string[]>
  /** Asks for finger or face. False when that led to nothing, for whatever reason. */
  authenticate(prompt: BiometricPrompt): Promise<boolean>

  /** The device's key store opens an entry after the same check only; the other calls need none. */
  unlock(key: string, prompt: BiometricPrompt): Promise<string | null>
  has(key: string): Promise<boolean>
  write(key: string, text: string): Promise<void>
  delete(key: string): Promise<void>
}

interface BiometricPrompt {
  readonly title: string
  readonly reason: string
  readonly cancelLabel: string
}

/** Null in a browser: it tells no fingerprint from a face, and keeps no text behind them. */
export const biometricService = async (): Promise<BiometricService | null> =>
  import.meta.env.DEV ? (await import('./practiceBiometrics')).practiceBiometrics : null
