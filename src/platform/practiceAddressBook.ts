import type { AddressBook } from './addressBook'
import { practiceDevice } from './practiceDevice'

const { addressBook } = practiceDevice

export const practiceAddressBook: AddressBook | null = addressBook && {
  requestPermission: async () => addressBook.isAllowed,
  add: async (entry) => void addressBook.entries.push(entry),
}
