/**
 * Returns the address book of the device. Null in a browser, which doesn't let pages use it. If another application
 * shows these pages, it can provide the address book as `window.addressBook`.
 */
export async function addressBook(): Promise<AddressBook | null> {
  if (import.meta.env.DEV) return (await import('./practiceAddressBook')).practiceAddressBook
  return (globalThis as { addressBook?: AddressBook }).addressBook ?? null
}

export interface AddressBook {
  /** Asks the person, unless they have answered before. */
  requestPermission(): Promise<boolean>
  add(entry: AddressBookEntry): Promise<void>
}

/** Unknown values are "". */
export interface AddressBookEntry {
  readonly name: string
  readonly company: string
  readonly email: string
  readonly mobile: string
}
