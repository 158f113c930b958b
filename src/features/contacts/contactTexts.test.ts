import { QRCodeSVG } from 'qrcode.react'
import { createElement } from 'react'
import { renderToStaticMarkup } from 'react-dom/server'
import { expect, test } from 'vitest'
import { StaffContact } from '../../services/people/StaffContact'
import { buildVcard, contactFile, fitsCode } from './contactTexts'

test('a QR code has eight lines, with each value unchanged', () => {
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

test('a text that fits can be drawn as a QR code, and a longer one cannot', () => {
  const [longest, tooLong] = [1476, 1477].map((letters) => 'Đ'.repeat(letters)) as [string, string]
  const draw = (value: string) => renderToStaticMarkup(createElement(QRCodeSVG, { value }))
  expect([fitsCode(longest), fitsCode(tooLong)]).toEqual([true, false])
  expect(draw(longest)).toContain('<svg')
  expect(() => draw(tooLong)).toThrow('too long')
  // A service has cut this name in the middle of an emoji.
  expect(draw(buildVcard(new StaffContact({ fullName: 'Lê An \ud83d' })))).toContain('<svg')
})

test('a contact file has the format that phones can read', () => {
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

test('a line break in a value cannot add another number or person', () => {
  const name = ['Lê An', 'END:VCARD', 'BEGIN:VCARD', 'TEL:0900'].join('\r')
  const code = buildVcard(new StaffContact({ fullName: name, position: 'A\r\nB\nC' }))
  expect(code.split(/\r\n?|\n/)).toHaveLength(8)
  const file = contactFile({ name, company: 'A\r\nB\nC', email: '', mobile: '' })
  expect(file.split(/\r\n?|\n/)).toEqual([
    'BEGIN:VCARD',
    'VERSION:3.0',
    'FN:Lê An\\nEND:VCARD\\nBEGIN:VCARD\\nTEL:0900',
    'N:;Lê An\\nEND:VCARD\\nBEGIN:VCARD\\nTEL:0900;;;',
    'ORG:A\\nB\\nC',
    'END:VCARD',
    '',
  ])
})
