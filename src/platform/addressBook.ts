/**
 * The address book of the device. Null in a browser, which opens none to its pages; an application that this one is
 * installed with brings it as `addressBook`.
 */
export async function addressBook(): Promise<AddressBook | null> {
  if (import.meta.env.DEV) return (await import('./practiceAddressBook')).practiceAddressBook
  return (globalThis as { addressBook?: AddressBook }).addressBook ?? null
}

export interface AddressBook {
  /** Asks the person, where they haven't answered yet. */
  requestPermission(): Promise<boolean>
  add(entry: AddressBookEntry): Promise<void>
}

/** What isn't known is "". */
export interface AddressBookEntry {
  readonly name: string
  readonly company: string
  readonly email: string
  readonly mobile: string
}
