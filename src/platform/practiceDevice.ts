import { SecureStore } from './SecureStore'

/**
 * The device that development builds run on. A test gives it other traits before the page starts:
 *
 *   await page.addInitScript(() => Object.assign(window, { practiceDevice: { allowsNotifications: false } }))
 */
export const practiceDevice: PracticeDevice = {
  allowsNotifications: true,
  pushToken: 'practice-push-token',
  enrolledBiometrics: null,
  passesBiometricCheck: true,
  keyStore: SecureStore,
  ...(globalThis as { practiceDevice?: Partial<PracticeDevice> }).practiceDevice,
}

interface PracticeDevice {
  readonly allowsNotifications: boolean
  /** Null when the push service gives none. */
  readonly pushToken: string | null
  /** Such as "strong" and "weak". Null for a plain browser, which can't check anybody. */
  readonly enrolledBiometrics: readonly string[] | null
  readonly passesBiometricCheck: boolean
  /** Holds what opens after a biometric check only. */
  readonly keyStore: Pick<typeof SecureStore, 'read' | 'write' | 'delete'>
}
