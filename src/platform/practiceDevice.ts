import type { AddressBookEntry } from './addressBook'
import { Prefs } from './Prefs'
import { randomUuid } from './randomUuid'
import { SecureStore } from './SecureStore'

/**
 * The device that development builds run on. A test gives it other traits before the page starts:
 *
 *   await page.addInitScript(() => Object.assign(window, { practiceDevice: { allowsNotifications: false } }))
 *
 * The try-out page gives it some that last.
 */
export const practiceDevice: PracticeDevice = {
  allowsNotifications: true,
  pushToken: lastingToken(),
  enrolledBiometrics: null,
  passesBiometricCheck: true,
  keyStore: SecureStore,
  viettelDeviceId: null,
  viettelAnswer: 'yes',
  addressBook: null,
  ...practiceTraits(),
  ...(globalThis as { practiceDevice?: Partial<PracticeDevice> }).practiceDevice,
}

interface PracticeDevice {
  readonly allowsNotifications: boolean
  /** Each browser has its own. Null when the push service gives none. */
  readonly pushToken: string | null
  /** Such as "strong" and "weak". Null for a plain browser, which can't check anybody. */
  readonly enrolledBiometrics: readonly string[] | null
  readonly passesBiometricCheck: boolean
  /** Holds what opens after a biometric check only. */
  readonly keyStore: Pick<typeof SecureStore, 'read' | 'write' | 'delete'>
  /** Under which the Viettel authority knows the device. Null where its component isn't installed. */
  readonly viettelDeviceId: string | null
  /** Whether the component agrees to what it is asked, or never answers. */
  readonly viettelAnswer: 'yes' | 'no' | 'silent'
  /** Null for a plain browser, which has none. */
  readonly addressBook: { readonly isAllowed: boolean; readonly entries: AddressBookEntry[] } | null
}

/** They count from the next start on. */
export function keepPracticeTraits(traits: Partial<PracticeDevice>) {
  Prefs.setString('practiceTraits', JSON.stringify(traits))
}

function practiceTraits(): Partial<PracticeDevice> {
  return JSON.parse(Prefs.getString('practiceTraits') || '{}')
}

function lastingToken() {
  const token = Prefs.getString('practicePushToken') || `practice-${randomUuid()}`
  Prefs.setString('practicePushToken', token)
  return token
}
