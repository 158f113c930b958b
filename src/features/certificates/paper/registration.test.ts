import { expect, test } from 'vitest'
import { formatDate } from '../../../models/dates'
import { IdentityOcrData } from '../../../services/certificates/IdentityOcrData'
import { parseIdentityDate } from './parseIdentityDate'
import { faultsFor, type Registration, readPaper } from './registration'

test.each([
  ['05/03/2021', '05/03/2021'],
  ['5-3-2021', '05/03/2021'],
  ['03/2021', '01/03/2021'],
  ['Ngày 05 tháng 03 năm 2021', '05/03/2021'],
  ['Ngày 05 tháng 03 năm 2021'.normalize('NFD'), '05/03/2021'],
  ['31/02/2021', null],
  ['Không thời hạn', null],
  ['2021', null],
  ['', null],
])('reads the date "%s"', (text, day) => {
  const parsed = parseIdentityDate(text)
  expect(parsed && formatDate('dd/MM/yyyy', parsed)).toBe(day)
})

const paper = { idCard: '001', name: 'nguyễn an'.normalize('NFD'), cardType: 'THECANCUOC', validDate: '' }

test('a paper is read even if some of its values are missing', () => {
  const read = readPaper(IdentityOcrData.fromJson({ ...paper, gender: 'Nữ', recentLocation: 'Số 1\nHà Nội' }))
  expect(read).toMatchObject({
    ...{ personalId: '001', idPaperType: 'CC', name: 'NGUYỄN AN', sex: 'FEMALE', address: 'Số 1 Hà Nội' },
    ...{ issueDate: new Date(2020, 0, 1), expiryDate: null, birthDate: null },
  })
  expect(readPaper(new IdentityOcrData())).toMatchObject({ idPaperType: 'CCCD', sex: 'MALE' })
})

const day = new Date(2021, 2, 5)
const right: Registration = {
  ...readPaper(IdentityOcrData.fromJson(paper)),
  ...{ issueDate: day, expiryDate: day, birthDate: day, address: 'Hà Nội', phone: '', email: '' },
}
const reachable = { phone: '0912345678', email: 'an@orsa.vn' }

test.each<[string, Partial<Registration>, boolean, (keyof Registration)[]]>([
  ['nothing is missing', {}, false, []],
  ['Intrust needs phone and mail', {}, true, ['phone', 'email']],
  ['phone and mail are there', reachable, true, []],
  ['the phone number has a country code', { ...reachable, phone: '+84912345678' }, true, []],
  ['phone and mail are not valid', { phone: '091234567', email: 'an@orsa' }, false, ['phone', 'email']],
  ['dates are missing', { expiryDate: null, birthDate: null }, false, ['expiryDate', 'birthDate']],
  ['texts are too long', { name: 'A'.repeat(51), address: 'A'.repeat(101) }, false, ['name', 'address']],
  ['only spaces, or a punctuation mark', { name: 'AN!', address: '  ' }, false, ['name', 'address']],
])('%s', (_, values, isForIntrust, wrong) => {
  const faults = faultsFor(isForIntrust)({ ...right, ...values })
  expect(Object.keys(faults).filter((key) => faults[key as keyof Registration])).toEqual(wrong)
})
