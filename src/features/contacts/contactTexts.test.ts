import { expect, test } from 'vitest'
import { StaffContact } from '../../services/people/StaffContact'
import { buildVcard, contactFile } from './contactTexts'

test('a code has eight lines, each value as it stands', () => {
  const contact = new StaffContact({ fullName: 'Lê, An; Bình', position: 'Giám đốc' })
  expect(buildVcard(contact)).toBe(
    [
      'BEGIN:VCARD',
      'VERSION:3.0',
      'FN:Lê, An; Bình',
      'N:Lê, An; Bình',
      'EMAIL;HOME:',
      'TEL;CELL:',
      'TITLE:Giám đốc',
      'END:VCARD',
    ].join('\n'),
  )
})

test('a contact file keeps to the rules that phones read it by', () => {
  const company = `Phòng A\\B, ${'x'.repeat(80)}`
  const file = contactFile({ name: 'Lê, An; Bình', company, email: '', mobile: '0540001002' })
  const lines = file.split('\r\n')
  expect(Math.max(...lines.map(({ length }) => length))).toBeLessThanOrEqual(75)
  expect(file.replaceAll('\r\n ', '').split('\r\n')).toEqual([
    'BEGIN:VCARD',
    'VERSION:3.0',
    'FN:Lê\\, An\\; Bình',
    'N:;Lê\\, An\\; Bình;;;',
    `ORG:Phòng A\\\\B\\, ${'x'.repeat(80)}`,
    'TEL;TYPE=CELL:0540001002',
    'END:VCARD',
    '',
  ])
})
