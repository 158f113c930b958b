import type { AddressBookEntry } from '../../platform/addressBook'
import type { StaffContact } from '../../services/people/StaffContact'

/**
 * Returns the text of a colleague's QR code, for the camera of a phone. A line break in a value becomes a space.
 * Otherwise it could add another number or person. Half an emoji, which remains where a service has cut a text, also
 * becomes a space, because it can't be drawn as a QR code.
 */
export const buildVcard = ({ fullName, email, mobile, position }: StaffContact) =>
  [
    'BEGIN:VCARD',
    'VERSION:3.0',
    `FN:${fullName}`,
    `N:${fullName}`,
    `EMAIL;HOME:${email}`,
    `TEL;CELL:${mobile}`,
    `TITLE:${position}`,
    'END:VCARD',
  ]
    .map((line) => line.replace(/[\r\n\p{Surrogate}]+/gu, ' '))
    .join('\n')

/** The largest QR code holds 2953 bytes. */
export const fitsCode = (text: string) => new TextEncoder().encode(text).length <= 2953

/** Returns a file that phones can import into their address book. */
export function contactFile({ name, company, email, mobile }: AddressBookEntry) {
  const lines = [
    'BEGIN:VCARD',
    'VERSION:3.0',
    `FN:${escaped(name)}`,
    `N:;${escaped(name)};;;`,
    company && `ORG:${escaped(company)}`,
    email && `EMAIL;TYPE=HOME:${escaped(email)}`,
    mobile && `TEL;TYPE=CELL:${escaped(mobile)}`,
    'END:VCARD',
  ]
  return lines.map((line) => line && `${folded(line)}\r\n`).join('')
}

const escaped = (value: string) => value.replace(/[\\,;]/g, '\\$&').replace(/\r\n?|\n/g, '\\n')

/** Breaks the line so that no part is longer than 75 characters. Each further part begins with a space. */
const folded = (line: string) => line.replace(/.{74}(?=.)/gu, '$&\r\n ')
