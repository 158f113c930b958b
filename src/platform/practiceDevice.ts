import type { AddressBookEntry } from './addressBook'
import { Prefs } from './Prefs'
import { randomUuid } from './randomUuid'
import { SecureStore } from './SecureStore'

/**
 * The simulated device of development builds. A test can change its traits before the page starts:
 *
 *   await page.addInitScript(() => Object.assign(window, { practiceDevice: { allowsNotifications: false } }))
 *
 * The try-out page can change them permanently.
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
  /** Different in each browser. Null if the push service returns none. */
  readonly pushToken: string | null
  /**
   * The kinds of checks that are set up, such as "strong" and "weak". Null for a browser that can't check finger or
   * face.
   */
  readonly enrolledBiometrics: readonly string[] | null
  readonly passesBiometricCheck: boolean
  /** Holds the texts that need a check of finger or face. */
  readonly keyStore: Pick<typeof SecureStore, 'read' | 'write' | 'delete'>
  /** The Viettel authority's id for the device. Null if its component isn't installed. */
  readonly viettelDeviceId: string | null
  /** Whether the component confirms, refuses, or never answers. */
  readonly viettelAnswer: 'yes' | 'no' | 'silent'
  /** Null for a browser, which has no address book. */
  readonly addressBook: { readonly isAllowed: boolean; readonly entries: AddressBookEntry[] } | null
}

/** Stores traits that apply from the next start on. */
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
